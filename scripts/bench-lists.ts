import type { Browser, Locator, Page } from 'playwright-core'
import { founder } from '../sandbox/world/people'
import { openPhone } from '../test/browser'

/** Few rows and many: both should cost the same. */
export const LENGTHS = [100, 2000]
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

/** Taobao's list on the orders tab: no ads or prompts come between. The rows of the first page come again and again. */
async function openList(browser: Browser, url: string, isTable: boolean) {
  const { context, page } = await openPhone(browser, url, { as: founder, storage: { 'packageForAsyncForDIZE-OrderHomePage-NewStyleGuide-isGuide': true } })
  const answers = new Map<string, object>()
  await page.route(/\/(?:statistics|ranking)_list$/, async (route) => {
    const path = route.request().url()
    if (!answers.has(path)) {
      const { data, ...answer } = await (await route.fetch()).json() as { data: { list: object[] } }
      const list = Array.from({ length: PAGE }, (_, row) => data.list[row % data.list.length])
      answers.set(path, { ...answer, data: { list, total: 1e6 } })
    }
    await route.fulfill({ json: answers.get(path) })
  })
  await page.goto(`${url}#/pages/index/main?app_platform_id=9`)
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

/** From the end of the list to the rows of its next page. */
const nextPage = (page: Page) => page.evaluate(async () => {
  const start = performance.now()
  const body = document.querySelector('.page-body')!
  const last = [...body.querySelectorAll('.row-chunk')].at(-1)!
  while (!last.nextElementSibling?.matches('.row-chunk')) {
    body.scrollTo(0, body.scrollHeight)
    await new Promise(requestAnimationFrame)
  }
  await new Promise(requestAnimationFrame)
  return performance.now() - start
})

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

/** One measure for each of the lengths, in ms. */
export async function measureList(browser: Browser, url: string, isTable: boolean, slowdown: number) {
  const { context, page } = await openList(browser, url, isTable)
  const device = await context.newCDPSession(page)
  // The detail page's code comes with the first visit.
  await openRow(page, isTable)
  const measures = []
  for (const rows of LENGTHS) {
    await device.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    while (await page.locator('.row-chunk').count() < rows / PAGE)
      await nextPage(page)
    await device.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    await nextPage(page)
    measures.push({
      next: await nextPage(page),
      frame: await fling(page),
      eye: isTable ? undefined : await flipEye(page),
      open: await openRow(page, isTable),
    })
  }
  await context.close()
  return measures
}
