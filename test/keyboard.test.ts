import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../sandbox/world/people'

type App = Awaited<ReturnType<typeof openPage>>

const focused = (app: App) => app.page.evaluate(() => document.activeElement!.getAttribute('aria-label') ?? document.activeElement!.textContent!.trim())

/** Tab, or another key, until the control with this name has the focus; gives how often. */
async function moveTo(app: App, name: RegExp, key = 'Tab'): Promise<number> {
  for (let steps = 1; steps < 150; steps++) {
    await app.page.keyboard.press(key)
    if (name.test(await focused(app)))
      return steps
  }
  throw new Error(`${name} can't be reached by keyboard.`)
}

test('a date stays as chosen while the keyboard moves past others', async () => {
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
