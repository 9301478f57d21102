/*
 * Checks the calculations behind a cover without a browser page, then the page's handling of
 * backgrounds that are missing or fail to load.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { centredCrop, coverLines, coverRatios, coverTextLayout } from './cover'

test('the text of a cover gets smaller as it gets longer', () => {
  const [portrait] = coverRatios
  // The lengths lie on both sides of the limits 8 and 28. Short texts have a line height of 1.2
  // times the font size (40 to 48), the others 1.5 times (26 to 39, 16 to 24).
  const sizes = [8, 9, 28, 29].map(length => coverTextLayout(portrait!, '字'.repeat(length)))
  expect(sizes.map(({ fontSize, lineHeight }) => [fontSize, lineHeight])).toEqual([[40, 48], [26, 39], [26, 39], [16, 24]])
})

test('a picture is cut to the format from its middle', () => {
  // The picture is too wide, so its height stays and the width becomes 1000 × 1242 / 1660, about
  // 748.2.
  const wide = centredCrop({ width: 4000, height: 1000 }, 1242 / 1660)
  expect(wide.height).toBe(1000)
  expect(wide.width).toBeCloseTo(748.2, 1)
  expect(wide.x).toBeCloseTo((4000 - 748.2) / 2, 1)
  expect(centredCrop({ width: 100, height: 400 }, 1)).toEqual({ x: 0, y: 150, width: 100, height: 100 })
})

test('a line includes the character that fills it, and no character is split', () => {
  // The emoji takes two UTF-16 units but counts as one character, so the first line is full after
  // three characters and the emoji stays whole.
  expect(coverLines('好物😀推荐官', line => [...line].length >= 3)).toEqual(['好物😀', '推荐官'])
})

test('a template without a picture for the chosen format can\'t be saved as an empty cover, one that didn\'t load is tried again', async () => {
  const app = await openPage('subpackages/packageForToolbox/tuwen-cover/index', { as: founder })
  // Only 3:4 has a picture, so the switch to 16:9 below finds none.
  const images = [{ ratio: 'RATIO_3_4', url: '/images/tuwen/0-RATIO_3_4.svg' }]
  await app.answer('GET /api/creative_assistant/v1/tools/config', { code: 0, http: 200, data: { card_template_list: { templates: [{ id: 1, font_color: '#fff', images }] } } })
  await app.answer('GET /images/tuwen/0-RATIO_3_4.svg', { status: 500 })
  await app.type('封面文案', '三天学会做饭')
  await app.tap('下一步')
  await app.see('背景图片加载失败，请重新选择')
  await app.answerAsUsual()
  // The template is already chosen, so the tap changes no choice; it must still load the picture
  // again.
  await app.tap('模版1')
  const save = app.page.getByRole('button', { name: '保存', exact: true })
  await expect.poll(() => save.isEnabled()).toBe(true)
  await app.tap('16:9')
  await app.see('该模版暂不支持此比例，请换一个')
  expect(await save.isDisabled()).toBe(true)
  await app.tap('3:4')
  await expect.poll(() => save.isEnabled()).toBe(true)
})
