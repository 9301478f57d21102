/*
 * Checks the photo wall by touch, click and keyboard: long presses, drags, deletions, moves by
 * button and a failed load. The page shows a change at once, while the requests go out one after
 * another, with the list loaded anew after each. The tests therefore compare two things, the
 * photos on the screen and the bodies sent. The `sort` in a body counts from 1 and is the photo's
 * place at the time of sending, not at the time of the tap.
 */
import { setTimeout as sleep } from 'node:timers/promises'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageFormine/rank-set-organ/main'
const API = '/api/user/v1/company_charm'

test('a long press without a move neither opens nor deletes the photo', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('添加照片')
  // Touches sent through the browser's debugging protocol make the browser produce the touch
  // events and a following click itself, which dispatched DOM events wouldn't do.
  const finger = await app.page.context().newCDPSession(app.page)
  // A long press may start on the photo or on its delete button, and neither may then act as if it
  // had been tapped.
  for (const name of ['照片1', '删除照片1']) {
    const { x, y, width, height } = (await app.page.getByRole('button', { name, exact: true }).boundingBox())!
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }] })
    // Waiting for the class before the finger is lifted is what makes this a long press rather
    // than a tap.
    await app.page.locator('.dragged').waitFor()
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await app.page.locator('.dragged').waitFor({ state: 'detached' })
    // A click follows directly after its touch.
    await sleep(100)
    expect(await app.page.getByRole('dialog').count()).toBe(0)
  }
  expect(app.requests('POST /api/user/v1/company_charm/delete')).toEqual([])
  await app.tap('删除照片1')
  await app.see('删除成功')
})

test('photos are deleted and moved at once, sent in order, and restored if the back end refuses', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('（7/15）')
  // Joins the first number in each image's address, so the order of the photos reads as one
  // string. This is clear only while the numbers have one digit.
  const shown = () => app.page.locator('[data-place] img').evaluateAll(images => images.map(image => /\d+/.exec(image.getAttribute('src')!)![0]).join(''))
  const finger = await app.page.context().newCDPSession(app.page)
  const middleOf = async (place: number) => {
    const { x, y, width, height } = (await app.page.getByRole('button', { name: `照片${place}`, exact: true }).boundingBox())!
    return { touchPoints: [{ x: x + width / 2, y: y + height / 2 }] }
  }
  const drag = async (from: number, to: number) => {
    // Measured before the finger goes down, so nothing that the drag shifts can change the target.
    const target = await middleOf(to)
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', ...await middleOf(from) })
    await app.page.locator('.dragged').waitFor()
    await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', ...target })
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await app.page.locator('.dragged').waitFor({ state: 'detached' })
    await sleep(300)
  }
  expect(await shown()).toBe('1234567')

  const first = app.hold(`POST ${API}/update_sort`)
  await drag(1, 3)
  // Drags name places, not photos: the first turns 1234567 into 2314567, and this one takes photo
  // 2 from the front and gives 3214567.
  await drag(1, 2)
  expect(await shown()).toBe('3214567')
  // A double tap deletes only one photo.
  const button = app.page.getByRole('button', { name: '删除照片4' })
  // The events run in one go inside the page, so the second click arrives before Vue has drawn the
  // list without the photo.
  await button.evaluate((element: HTMLElement) => {
    element.dispatchEvent(new Event('touchstart', { bubbles: true }))
    element.dispatchEvent(new Event('touchend', { bubbles: true }))
    element.click()
    element.click()
  })
  await expect.poll(shown).toBe('321567')
  expect([app.requests(`POST ${API}/update_sort`).length, app.requests(`POST ${API}/delete`).length]).toEqual([1, 0])
  first.release()
  await app.see('删除成功')
  // Photo 2 is sent with `sort` 1, because the first move had brought it to the front by then.
  expect(app.requests(`POST ${API}/update_sort`).map(({ body }) => body)).toEqual([{ id: 1, sort: 1, new_sort: 3 }, { id: 2, sort: 1, new_sort: 2 }])
  expect(app.requests(`POST ${API}/delete`).map(({ body }) => body)).toEqual([{ id: 4, sort: 4 }])
  await app.see('（6/15）')
  expect(await shown()).toBe('321567')

  // An answer with a refusing code counts as a failure too: the photo vanishes at once, and comes
  // back when the change is undone.
  await app.answer(`POST ${API}/delete`, { code: 9, http: 200 })
  await app.tap('删除照片1')
  await app.see('删除失败，请重试')
  await expect.poll(shown).toBe('321567')
})

test('no photo can be added while the photos couldn\'t be loaded', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('（7/15）')
  await app.answer(`GET ${API}/list`, { status: 500 })
  await app.page.reload()
  await app.see('（--/15）')
  await app.see('加载失败')
  expect(await app.page.getByText('添加照片').count()).toBe(0)
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('（7/15）')
  await app.see('添加照片')
})

test('several photos can be deleted quickly one after the other', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('（7/15）')
  await app.page.locator('.photo-remove').evaluateAll((buttons) => {
    // Both buttons are picked from the list as it was before the first click, so index 1 still
    // means photo 2 after photo 5 is gone.
    for (const button of [buttons[4], buttons[1]] as HTMLElement[])
      button.click()
  })
  await app.see('（5/15）')
  await expect.poll(() => app.requests(`POST ${API}/delete`).map(({ body }) => body)).toMatchObject([{ id: 5 }, { id: 2 }])
})

test('a button moves a photo forward, and keeps the focus', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('（7/15）')
  const focused = () => app.page.evaluate(() => document.activeElement!.getAttribute('aria-label'))
  await app.page.getByRole('button', { name: '前移照片3' }).focus()
  await app.page.keyboard.press('Enter')
  await expect.poll(focused).toBe('前移照片2')
  await app.page.keyboard.press('Enter')
  // The label follows the photo's new place. In front there is no place further forward, so the
  // focus goes to the photo itself.
  await expect.poll(focused).toBe('照片1')
  // The second request starts from 2, the place that the first one gave the photo.
  await expect.poll(() => app.requests(`POST ${API}/update_sort`).map(({ body }) => body)).toEqual([{ id: 3, sort: 3, new_sort: 2 }, { id: 3, sort: 2, new_sort: 1 }])
})
