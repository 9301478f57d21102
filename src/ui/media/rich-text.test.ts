// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { parseRichText } from './rich-text'

test.each([
  ['<video src="a.mp4" />后文', '<video src="a.mp4"></video>后文'],
  ['<iframe/><p>后文</p>', '<iframe></iframe><p>后文</p>'],
  ['一<br/>二<img src="a.png"/>', '一<br>二<img src="a.png">'],
  ['<a href=https://x.cn/>链接</a>', '<a href="https://x.cn/">链接</a>'],
  ['<p title="a />b">文</p>', '<p title="a />b">文</p>'],
])('%s', (html, meant) => expect(parseRichText(html).innerHTML).toBe(meant))
