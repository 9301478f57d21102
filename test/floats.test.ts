import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { founder } from '../sandbox/world/people'
import { openPage } from './open-page'
import { quietOrders } from './quiet-orders'

/** The pages with the most floating items, and the items that a logged-in user sees there. */
const pages = {
  'pages/index/main': ['联系客服'],
  'pages/inspection/main': ['选品车', '联系客服', '关闭'],
  'subpackages/packageForRank/selection-detail/main?activity_goods_id=410011': ['选品车', '联系客服'],
  'subpackages/packageForZevo/zevo-car-list/main': [],
  'subpackages/packageForZevo/share-recommendation/main?share_id=76&channel=3': ['选品车'],
  'subpackages/packageForWorkBox/team-manage-page/main': ['新手引导'],
  'subpackages/packageForToolbox/xhs-hot-title/main': ['分享'],
  'subpackages/packageForWorkBox/shopwindow-increase/main': ['使用教程'],
}
const widths = [320, 375, 414]

/** A running showcase task has a floating item, so this task never ends. */
const running = { 'showcase-tasks': { at: Date.now(), running: [{ taskId: '1', operation: 1, initialGoodsCount: 12 }], results: [] } }

/** Lists floating items that overlap each other, and buttons that they cover. */
const flawsOf = (page: Page) => page.evaluate(() => {
  const screen = [...document.querySelectorAll<HTMLElement>('.page:not([inert])')].at(-1)!
  const nameOf = (element: Element) => element.getAttribute('aria-label') || element.textContent.replace(/\s+/g, ' ').trim().slice(0, 20) || element.className
  const shared = (a: DOMRect, b: DOMRect) =>
    Math.max(Math.min(a.right, b.right) - Math.max(a.left, b.left), 0) * Math.max(Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top), 0)

  const inPage = (x: number, y: number) => document.elementsFromPoint(x, y).find(element => !element.closest('.page-dock')) ?? null

  // Bars across the page are its header and foot; everything else that is fixed counts as floating.
  const floats = [...screen.querySelectorAll('*')]
    .filter(element => element.matches('.dock-item') || (getComputedStyle(element).position === 'fixed' && element.clientWidth < screen.clientWidth * 0.9))
    .filter(element => element.checkVisibility({ visibilityProperty: true }))
    .map(element => ({ name: nameOf(element), box: element.getBoundingClientRect(), isNotice: element.matches('.wide') }))
  const controls = [...screen.querySelectorAll('.page-body :is(button, a, input, textarea, [role=button], [role=tab], [role=checkbox], [role=switch])')]
    .map(element => ({ element, name: nameOf(element), box: element.getBoundingClientRect() }))
    // Controls that have scrolled under a bar can't be tapped anyway.
    .filter(({ element, box }) => element.contains(inPage(box.x + box.width / 2, box.y + box.height / 2)))

  return [
    ...floats.flatMap((float, place) => floats.slice(place + 1).filter(other => shared(float.box, other.box)).map(other => `${float.name} meets ${other.name}`)),
    // A row or card can still be tapped when only a small part of it is covered.
    ...floats.filter(({ isNotice }) => !isNotice).flatMap(float => controls
      .filter(({ box }) => shared(float.box, box) > box.width * box.height / 8)
      .map(({ name }) => `${float.name} lies on ${name}`)),
  ]
})

test.for(Object.entries(pages).flatMap(([route, floats]) => [
  { route, who: 'a seller', visit: () => ({ as: founder, storage: { ...quietOrders(), ...running } }), floats },
  { route, who: 'a guest', visit: () => ({ storage: quietOrders() }), floats: [] },
]))('$route: nothing that floats over it for $who meets another thing, or lies on a button', { timeout: 90_000 }, async ({ route, visit, floats }) => {
  await Promise.all(widths.map(async (width) => {
    const { page, answer } = await openPage(route, visit())
    await page.setViewportSize({ width, height: width === 320 ? 568 : 812 })
    await answer('GET /api/store/v1/task/get', { code: 0, http: 200, data: { status: 1 } })
    await page.locator('.page:visible button').first().waitFor({ timeout: 30_000 })
    for (const name of floats)
      await page.locator('.page-dock:not([inert])').getByRole('button', { name, exact: true }).first().waitFor({ timeout: 20_000 })
    for (const way of [0, 700, -350]) {
      await page.mouse.move(width / 2, 350)
      await page.mouse.wheel(0, way)
      // Waits until the page rests and the floating items have found their positions.
      await page.waitForTimeout(900)
      await expect.poll(() => flawsOf(page), { message: `at ${width} px, scrolled by ${way}`, timeout: 5000 }).toEqual([])
    }
  }))
})

test('a running task shows its progress, and folds to its icon after a moment', { timeout: 90_000 }, async () => {
  const { page, answer } = await openPage('pages/inspection/main', { as: founder, storage: { ...quietOrders(), ...running } })
  await answer('GET /api/store/v1/task/get', { code: 0, http: 200, data: { status: 1 } })
  const float = page.locator('.dock-item').filter({ hasText: '正在操作橱窗' })
  const width = async () => (await float.boundingBox())?.width ?? 0
  await expect.poll(width, { timeout: 20_000 }).toBeGreaterThan(80)
  await expect.poll(width).toBeLessThan(40)
})

test('a floating item stays under the finger when the rows below it change', { timeout: 90_000 }, async () => {
  const app = await openPage('subpackages/packageForWorkBox/team-manage-page/main', { as: founder })
  await app.see('小鹿日常')
  // The items find their positions 200 ms after a change.
  await app.page.waitForTimeout(400)
  const { x, y, width, height } = (await app.page.getByRole('button', { name: '新手引导' }).boundingBox())!
  await app.type('请输入员工昵称', '小鹿')
  const finger = await app.page.context().newCDPSession(app.page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }] })
  await expect.poll(() => app.page.getByRole('article').count()).toBe(1)
  await app.page.waitForTimeout(400)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await app.at('subpackages/packageForWorkBox/team-introduce-page/main')
})

test('a mouse drags a floating item, not the picture below it', { timeout: 90_000 }, async () => {
  const { page } = await openPage('subpackages/packageForRank/selection-detail/main?activity_goods_id=410011', { as: founder, device: 'desktop', storage: quietOrders() })
  const float = page.locator('.dock-item').filter({ has: page.getByRole('button', { name: '联系客服' }) })
  const middleOf = async (target: Locator) => {
    const { x, y, width, height } = (await target.boundingBox())!
    return { x: x + width / 2, y: y + height / 2 }
  }
  async function drag(to: { x: number, y: number }) {
    // Waits until the item has come to rest after the drag before.
    await float.hover()
    await page.mouse.down()
    // In a quick drag like this, the item moves away with the first step, and the picture is then under the starting point.
    await page.mouse.move(to.x, to.y, { steps: 2 })
    await page.mouse.up()
  }
  // When this picture is visible, the icons in the page's foot have loaded, too.
  const picture = await middleOf(page.locator('.page-body img[src*="/images/goods/"]:visible').first())
  await drag(picture)
  await expect.poll(async () => Math.abs((await middleOf(float)).y - picture.y)).toBeLessThan(50)
  // On a busy machine, the item may still slide to the edge when the mouse button goes down.
  await expect.poll(async () => {
    await drag({ x: picture.x, y: picture.y + 300 })
    return (await middleOf(float)).y
  }).toBeGreaterThan(picture.y + 200)
})
