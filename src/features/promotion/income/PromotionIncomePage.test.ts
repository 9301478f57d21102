/*
 * Follows the income page through its filters, failures and retries, mostly by comparing the body
 * of the latest request with the filters chosen on screen.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'

test('income is told by type, project and day', async () => {
  // No project type has the id 99, so the page drops it and says so, but keeps the project 501.
  const app = await openPage(`${FOLDER}income/main?project_type_id=99&source_project_id=501&project_name=%E9%94%A6%E4%B9%A6&range_type=all`, { as: founder })
  const LIST = 'POST /api/monetize_traffic/v1/promote/get_income_list_for_app'
  const lastAsked = () => app.requests(LIST).at(-1)?.body
  await app.see('项目类型已调整，已为你展示全部收益')
  // The whole body is compared: neither a type nor a time may be sent.
  await expect.poll(lastAsked).toEqual({ page_method: 1, cursor: '', page_size: 20, vqr_pid: '501' })
  await app.page.getByRole('tab', { name: '全部' }).first().tap()
  await app.see('锦书')
  await app.answer(LIST, { status: 500 })
  await app.tap('小说推广')
  await app.see('收益明细加载失败，请稍后重试')
  await app.answerAsUsual()
  await app.tap('重新加载')
  // The project is gone since 全部 was tapped; only the new type is left.
  await expect.poll(lastAsked).toEqual({ page_method: 1, cursor: '', page_size: 20, project_type_id: '1' })
  await app.tap('今天')
  await expect.poll(lastAsked).toHaveProperty('time')
})

test('records without an id are all shown, and pulling down retries failed requests', async () => {
  const PROMOTE = 'POST /api/monetize_traffic/v1/promote/'
  const app = await openPage(`${FOLDER}promoter-center/main`, { as: founder })
  // None of these has an id, so rows that were told apart by id alone would collide.
  const income = (name: string) => ({ project: { name }, payment_price: name === '三号' ? '--' : 8.8 })
  await app.answer(`${PROMOTE}get_income_list_for_app`, { code: 0, http: 200, data: { list: ['一号', '二号', '三号'].map(income) } })
  await app.answer(`${PROMOTE}get_project_tag_list`, { status: 500 })
  await app.page.evaluate(address => location.hash = address, `#/${FOLDER}income/main`)
  for (const name of ['一号', '二号', '三号'])
    await app.see(name)
  await app.see('+--')
  // The requests of the first load must be through before the answers change.
  await expect.poll(() => app.requests(`${PROMOTE}get_project_list_for_app`)).toHaveLength(1)

  await app.answerAsUsual()
  // Pulling down needs a finger that moves in steps, which a tap can't give, so raw touch events
  // are sent.
  const finger = await app.page.context().newCDPSession(app.page)
  for (const [type, ...touchPoints] of [['touchStart', { x: 180, y: 200 }], ['touchMove', { x: 180, y: 300 }], ['touchMove', { x: 180, y: 450 }], ['touchEnd']] as const)
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: [...touchPoints] })
  // The type's name can only come from the tag list, so its request was repeated.
  await app.see('小说推广')
})
