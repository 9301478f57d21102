/*
 * Checks that text is broken into lines by sentence, that lines are spread over pages, and that
 * saving can be stopped and started again. The first tests call the functions directly with a
 * simple measure of text width, while the last one walks through the real pages and holds pictures
 * back until an event lets them go.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { novelRoutes } from '../routes'
import { paginateNovelText } from './novel-pages'
import { keptNovelStyle } from './novel-style'
import { formatNovelText } from './reflow'

// In the first case the closing quote stays on its own line, because it isn't among the marks that
// `formatNovelText` moves. In the second, "！" stands alone after the split and is removed, which
// leaves an empty line.
test.each([
  ['他说：“你好。”然后走了', '他说：“你好。\n”\n然后走了'],
  ['真的吗？！好', '真的吗？\n\n好'],
  [' 第一句。\n\n　第二句。。 ', '第一句。\n第二句。\n'],
])('%j is set anew, a sentence to a line', (text, lines) => {
  expect(formatNovelText(text)).toBe(lines)
})

/**
 * With margins of 30, a width of 342 - 60 = 282 holds 11 characters of 24. A line takes 24 + 5 =
 * 29, so 13 lines fit into 456 - 60 = 396.
 */
const size = { width: 342, height: 456 }
const look = keptNovelStyle()
const widthOf = (line: string) => [...line].length * look.fontSize
const linesOf = (text: string) => paginateNovelText(text, look, size, widthOf).map(page => page.map(line => line.lineStr))

test('lines are filled, and empty lines are removed', () => {
  expect(linesOf(`${'字'.repeat(12)}\n\n\n完`)).toEqual([['字'.repeat(11), '字', '完']])
})

test.each(['\n\n', '\n　 '])('a text that ends with a full page and %j gets no further page', (end) => {
  expect(linesOf('字'.repeat(11 * 13) + end).map(page => page.length)).toEqual([13])
})

test('a page ends before its lower margin', () => {
  const pages = paginateNovelText('行\n'.repeat(20), look, size, widthOf)
  expect(pages.map(page => page.length)).toEqual([13, 7])
  expect(pages[1]![0]!.y).toBe(54)
  expect(Math.max(...pages.flat().map(({ y }) => y))).toBeLessThanOrEqual(size.height - look.paddingTB)
})

test('a user who leaves while pages are being saved reads how many were saved, and can save again', async () => {
  const app = await openPage(novelRoutes.text, { as: founder })
  await app.type('小说文本', '行\n'.repeat(60))
  await app.tap('下一步')
  await app.tap('预览/保存')
  // The first two pictures are made at once, later ones wait for `go on`. `drawn` isn't reset, so
  // the second attempt already waits at its first picture.
  await app.page.evaluate(() => {
    const { toBlob } = HTMLCanvasElement.prototype
    let drawn = 0
    HTMLCanvasElement.prototype.toBlob = function (...given) {
      if (++drawn < 3)
        toBlob.apply(this, given)
      else
        addEventListener('go on', () => toBlob.apply(this, given))
    }
  })
  await app.tap('全部保存')
  await expect.poll(() => app.page.getByText('下载中3/5').count()).toBe(1)
  await app.phone.fire('pushClick', { jumplink: novelRoutes.text })
  await app.at(novelRoutes.text)
  await app.page.evaluate(() => dispatchEvent(new Event('go on')))
  await app.see('已停止保存，已保存3张')
  await app.phone.fire('backKey')
  await app.tap('全部保存')
  await expect.poll(() => app.page.getByText('下载中1/5').count()).toBe(1)
  await app.phone.fire('backKey')
  await app.at(novelRoutes.settings)
  await app.page.evaluate(() => dispatchEvent(new Event('go on')))
  await app.see('已停止保存，已保存1张')
})
