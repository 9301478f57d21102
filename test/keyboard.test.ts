/*
 * Operates the app by key presses and checks where the focus lands after choosing a date, closing
 * a sheet, or opening and leaving a page. `moveTo` presses a key until `focused` reports the
 * wanted name, so each step starts from where the step before left the focus. The last test uses
 * taps instead and reads the status regions that screen readers announce.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../sandbox/world/people'

type App = Awaited<ReturnType<typeof openPage>>

/**
 * The label wins over the text. When nothing has the focus, the active element is the body with
 * its whole text, so names are best anchored with ^ and $.
 */
const focused = (app: App) => app.page.evaluate(() => document.activeElement!.getAttribute('aria-label') ?? document.activeElement!.textContent!.trim())

/** Presses Tab, or another key, until the control with this name has the focus. Returns the number of presses. */
async function moveTo(app: App, name: RegExp, key = 'Tab'): Promise<number> {
  // The key is pressed before the first check, so a control that already has the focus counts only
  // when the focus comes round to it again. The limit is 149 presses.
  for (let steps = 1; steps < 150; steps++) {
    await app.page.keyboard.press(key)
    if (name.test(await focused(app)))
      return steps
  }
  throw new Error(`${name} can't be reached by keyboard.`)
}

test('the chosen date stays when the keyboard focus passes other dates', async () => {
  const app = await openPage('subpackages/packageForWallet/income-record/main', { as: founder })
  await app.see(/^\+\d/)
  await moveTo(app, /^选择日期$/)
  await app.page.keyboard.press('Enter')
  await moveTo(app, /^2025年$/)
  await app.page.keyboard.press('Enter')
  await moveTo(app, /^确认$/, 'Shift+Tab')
  await app.page.keyboard.press('Enter')
  await app.see(/^2025-\d\d-\d\d 至 20/)
  expect(await focused(app)).toBe('选择日期')
})

test('after adding a product by keyboard, the next one is a step away', async () => {
  const app = await openPage('pages/inspection/main', { as: founder })
  await app.see('加橱窗')
  // Read before anything is added, as the last step compares the focus with the second title, at
  // index 1.
  const products = await app.page.locator('.goods-card h3').allTextContents()
  await moveTo(app, /^加橱窗/)
  await app.page.keyboard.press('Enter')
  await app.see('查看原因')
  await moveTo(app, /^查看原因$/)
  await app.page.keyboard.press('Enter')
  await app.see('去补充抖音主页链接')
  await app.page.keyboard.press('Escape')
  await app.dontSee('去补充抖音主页链接')
  expect(await focused(app)).toBe('查看原因')

  await moveTo(app, /^橙子二号店$/, 'Shift+Tab')
  await app.page.keyboard.press('Enter')
  await moveTo(app, /^确定$/)
  await app.page.keyboard.press('Enter')
  await app.see(/个橱窗商品可升级/)
  await app.page.keyboard.press('Escape')
  // Polled, as the focus may return a moment after the key press. From there, a single Tab must
  // reach the next product.
  await expect.poll(() => focused(app)).toMatch(/^加橱窗/)
  await app.page.keyboard.press('Tab')
  expect(await focused(app)).toBe(products[1]!.trim())
})

test('a new page has the focus on its heading; after going back, it is on the control that opened the page', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.see('我的团队')
  await moveTo(app, /^我的团队$/, 'Shift+Tab')
  await app.page.keyboard.press('Enter')
  await app.at('subpackages/packageForPromotion/promoter-center/main')
  await expect.poll(() => focused(app)).toBe('推手中心')
  await app.page.goBack()
  await app.at('pages/mine/main')
  await expect.poll(() => focused(app)).toBe('我的团队')
})

test('screen readers announce the result of a filter', async () => {
  const app = await openPage('subpackages/packageForWallet/income-record/main', { as: founder })
  await app.see(/^\+\d/)
  const told = async () => (await app.page.getByRole('status').allTextContents()).join()
  await app.answer('GET /api/user/v2/wallet/transaction_list', 'fail')
  await app.tap('全部')
  await expect.poll(told).toContain('加载失败')
  // The failing answer stays in force until it is removed, so this has to come before the retry.
  await app.answerAsUsual()
  await app.tap('加载失败，点击重试')
  await expect.poll(told).toMatch(/已加载\d+条/)
})
