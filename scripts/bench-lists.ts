import type { Browser, Locator, Page } from 'playwright-core'
import { founder } from '../sandbox/world/people'
import { openPhone } from '../test/browser'
import { quietOrders } from '../test/quiet-orders'

/** What one run has found, by what it counts; of lists for each length. */
export type Figures = Record<string, number | number[]>

/** Few rows and many: both should cost the same. */
const LENGTHS = [100, 2000]
const PAGE = 20

/** From the finger to the shown page. */
export const pageAfterTap = (button: Locator) => button.evaluate(button => new Promise<number>((resolve) => {
  performance.clearMarks()
  const start = performance.now()
  new PerformanceObserver((list, observer) => {
    observer.disconnect()
    resolve(list.getEntries()[0]!.startTime - start)
  }).observe({ type: 'mark' });
  (button as HTMLElement).click()
}))

interface Row { trade_id?: string, product_info?: { product_id: string } }

/** A list leaves out rows that it knows. The first keeps its ids, by which its details are found. */
const withOwnIds = ({ trade_id, product_info, ...row }: Row, place: number): Row => ({
  ...row,
  trade_id: trade_id && `${trade_id}${place || ''}`,
  product_info: product_info && { ...product_info, product_id: `${product_info.product_id}${place || ''}` },
})

/** Taobao's list on the orders tab: no ads or prompts come between. The first page's rows stand for all others. */
async function openList(browser: Browser, url: string, isTable: boolean) {
  const { context, page } = await openPhone(browser, url, { as: founder, storage: quietOrders })
  const answers = new Map<string, { data: { list: Row[] } }>()
  await page.route(/\/(?:statistics|ranking)_list$/, async (route) => {
    const path = route.request().url()
    if (!answers.has(path))
      answers.set(path, await (await route.fetch()).json() as { data: { list: Row[] } })
    const { data: { list }, ...answer } = answers.get(path)!
    const start = ((route.request().postDataJSON() as { page: number }).page - 1) * PAGE
    const rows = Array.from({ length: PAGE }, (_, row) => withOwnIds(list[row % list.length]!, start + row))
    await route.fulfill({ json: { ...answer, data: { list: rows, total: 1e6 } } })
  })
  // Today has hardly an order just after midnight.
  const now = Math.floor(Date.now() / 1000)
  await page.goto(`${url}#/pages/index/main?app_platform_id=9&order_date_start=${now - 7 * 86_400}&order_date_end=${now}`)
  await page.locator('.order-card').first().waitFor()
  // What the tab asks for after its rows.
  await page.waitForTimeout(3000)
  if (isTable) {
    await page.getByRole('tab', { name: '商品' }).tap()
    await page.getByRole('button', { name: '筛选' }).tap()
    await page.getByRole('button', { name: '切换视图' }).tap()
    await page.locator('.custom-table').waitFor()
  }
  return { context, page }
}

/** From the end of the list to the rows of as many further pages. */
const nextPages = (page: Page, count = 1) => page.evaluate(async (count) => {
  const start = performance.now()
  const body = document.querySelector('.page-body')!
  const chunks = body.getElementsByClassName('row-chunk')
  const wanted = chunks.length + count
  while (chunks.length < wanted) {
    body.scrollTo(0, body.scrollHeight)
    await new Promise(requestAnimationFrame)
  }
  await new Promise(requestAnimationFrame)
  return performance.now() - start
}, count)

/** A fling of 3600 px a second: what 19 of 20 frames take at most. */
const fling = (page: Page) => page.evaluate(async () => {
  const body = document.querySelector('.page-body')!
  const frames: number[] = []
  let last = await new Promise<number>(requestAnimationFrame)
  while (frames.length < 80) {
    body.scrollBy(0, -60)
    const now = await new Promise<number>(requestAnimationFrame)
    frames.push(now - last)
    last = now
  }
  return frames.sort((a, b) => a - b)[75]!
})

/** From a tap on an eye until the names are hidden, or shown again, on the screen. */
const flipEye = (page: Page) => page.locator('.eye-button').first().evaluate(async (eye) => {
  const start = performance.now();
  (eye as HTMLElement).click()
  await new Promise(requestAnimationFrame)
  // The frame has been drawn by then.
  await new Promise(resolve => setTimeout(resolve))
  return performance.now() - start
})

async function openRow(page: Page, isTable: boolean) {
  const time = await pageAfterTap(page.locator(isTable ? '.rank-cell' : '.order-card-goods').first())
  await page.goBack()
  await page.waitForTimeout(500)
  return time
}

export async function measureList(browser: Browser, url: string, isTable: boolean, slowdown: number): Promise<Figures> {
  const { context, page } = await openList(browser, url, isTable)
  const device = await context.newCDPSession(page)
  // The detail page's code comes with the first visit.
  await openRow(page, isTable)
  const figures: Record<string, number[]> = {}
  for (const rows of LENGTHS) {
    await device.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    await nextPages(page, rows / PAGE - await page.locator('.row-chunk').count())
    await device.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    await nextPages(page)
    const found = {
      'ms to the next page': await nextPages(page),
      'ms for 19 of 20 frames of a fling': await fling(page),
      ...!isTable && { 'ms until all names are hidden': await flipEye(page) },
      'ms to a row\'s details': await openRow(page, isTable),
    }
    Object.entries(found).forEach(([what, time]) => (figures[what] ??= []).push(time))
  }
  await context.close()
  return figures
}
