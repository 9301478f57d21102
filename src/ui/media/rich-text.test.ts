// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { drawRichText, parseRichText } from './rich-text'

// The body is serialised again after parsing, so the expected text shows where each element was
// closed.
test.each([
  ['<video src="a.mp4" />后文', '<video src="a.mp4"></video>后文'],
  ['<iframe/><p>后文</p>', '<iframe></iframe><p>后文</p>'],
  ['一<br/>二<img src="a.png"/>', '一<br>二<img src="a.png">'],
  ['<a href=https://x.cn/>链接</a>', '<a href="https://x.cn/">链接</a>'],
  ['<p title="a />b">文</p>', '<p title="a />b">文</p>'],
])('%s', (html, meant) => expect(parseRichText(html).innerHTML).toBe(meant))

test.each([
  ['one after the other', ''],
  ['with an end tag in an attribute', '<br title="></b>">'],
  ['with an end tag in a wrong attribute', '<br ="x="></b>">'],
  ['with a broken end tag', '</b<br>>'],
  ['with a wide space in an end tag', '</b\u00A0>'],
  ['with tags in attributes', '<q t="<q x=" y=\'"></q>"></q></b>\'>'],
])('formats that stay open don\'t grow with each paragraph, but are drawn: %s', (_name, between) => {
  // Each `b` gets a title of its own, because browsers cap identical open formats at three and the
  // text would then hardly grow.
  const open = `<p>${Array.from({ length: 300 }, (_, place) => `<b title=${place}>${between}`).join('')}${'<p>文'.repeat(300)}`
  // The first paragraph, 300 formats and 300 further paragraphs make 601, so no format was
  // repeated.
  expect(parseRichText(open).querySelectorAll(':not(br, q)').length).toBe(601)
  // Parsing has renamed the formats to `x-b`; drawing must take the prefix off again.
  const [paragraph] = drawRichText(open, { onPicture: () => {}, onLink: () => {} })
  expect(paragraph).toMatchObject({ type: 'p', children: [{ type: 'b' }] })
})

test('a format that ends in the wrong place is repaired, in a long text too', () => {
  // Formats closed in their place are taken out before growth is judged, so the 200 paragraphs
  // don't cause a renaming. The browser then splits the first `strong` at the paragraph, into 二
  // and 三.
  const text = parseRichText(`<p>一</p><strong>二<p>三</strong>四</p>${'<p><strong class=\'a\'>五</strong>六<br><a href=https://x.cn/?a=1>七</a></p>'.repeat(200)}`)
  expect([...text.querySelectorAll('strong')].map(({ textContent }) => textContent).join('')).toBe(`二三${'五'.repeat(200)}`)
})
