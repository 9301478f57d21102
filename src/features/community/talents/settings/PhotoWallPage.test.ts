import { setTimeout as sleep } from 'node:timers/promises'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

test('a photo that is held, but not moved, is neither opened nor deleted by its release', async () => {
  const app = await openPage('subpackages/packageFormine/rank-set-organ/main', { as: founder })
  await app.see('添加照片')
  const finger = await app.page.context().newCDPSession(app.page)
  for (const name of ['照片1', '删除照片1']) {
    const { x, y, width, height } = (await app.page.getByRole('button', { name, exact: true }).boundingBox())!
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }] })
    await app.page.locator('.dragged').waitFor()
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await app.page.locator('.dragged').waitFor({ state: 'detached' })
    // A click follows its touch at once.
    await sleep(100)
    expect(await app.page.getByRole('dialog').count()).toBe(0)
  }
  expect(app.requests('POST /api/user/v1/company_charm/delete')).toEqual([])
  await app.tap('删除照片1')
  await app.see('删除成功')
})
