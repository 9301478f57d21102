/*
 * Measures the header's lower edge and the gap to the first element of `main`, raises the top
 * inset to 70 px through the browser's devtools, and measures again. The header must grow by 26 px
 * while the gap stays the same.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

test.each(['pages/tools/main', 'subpackages/packageForZevo/zevo-car-list/main'])(
  'what stands below the header of %s follows when the status bar becomes higher',
  async (route) => {
    const app = await openPage(route, { as: founder })
    // Content that arrives late could move the elements between the two measurements.
    await app.page.waitForLoadState('networkidle')
    const read = () => app.page.evaluate(() => {
      const page = [...document.querySelectorAll('.page')].at(-1)!
      const header = page.querySelector('header')!.getBoundingClientRect().bottom
      const [first] = page.querySelector('main')!.children
      return { header, gap: first!.getBoundingClientRect().top - header }
    })
    const before = await read()
    const devtools = await app.page.context().newCDPSession(app.page)
    await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 70 } })
    await expect.poll(read).toEqual({ header: before.header + 26, gap: before.gap })
  },
)
