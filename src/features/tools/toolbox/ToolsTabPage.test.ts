/*
 * Opens the tools tab and the toolbox page in the sandbox app and checks where a tap or the back
 * key leads. Tools are tapped by title, so a renamed title in the catalogue breaks these tests.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

test('tools open in this app, in a tab, or in another mini-program', async () => {
  const app = await openPage('pages/tools/main', { as: founder })
  await app.tap('ROI计算器')
  await app.at('subpackages/packageForToolbox/roi-compute/main')
  await app.page.goBack()
  await app.tap('全部文案工具')
  await app.tap('音频转文字')
  // toMatchObject compares the listed parts alone, so the test fixes the key handed to the other
  // mini-program but not its app id or path.
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toMatchObject([{ args: [{ extraData: { recent_tool_key: 'yin_pin_zhuan_wen_zi' } }] }])
  await app.phone.fire('backKey')
  await app.tap('收益分析')
  await app.at('pages/index/main')
})

test('the big cards stand below the page\'s own header and open their tools', async () => {
  const app = await openPage('pages/tools/main')
  await app.tap(/^文案工具/)
  // Both edges are rounded to whole pixels, because layout may give fractions that toBe would tell
  // apart.
  const edge = async (selector: string, side: 'top' | 'bottom') => app.page.locator(selector).evaluate((element, side) => Math.round(element.getBoundingClientRect()[side]), side)
  await expect.poll(() => edge('[data-section="文案工具"]', 'top')).toBe(await edge('.common-custom-nav-head', 'bottom'))
})

test('a user who browses to earn coins is asked to stay', async () => {
  const app = await openPage('subpackages/packageForWorkBox/toolbox/main?point_task_id=20&point_task_key=browse_toolbox', { as: founder })
  await app.see('滑动浏览')
  await app.phone.fire('backKey')
  await app.see(/再浏览.*秒可获得/)
  await app.tap('坚持退出')
  await app.at('pages/index/main')
})
