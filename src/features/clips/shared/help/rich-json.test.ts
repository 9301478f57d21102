/*
 * Feeds texts in several editors' block formats to richJsonToHtml and compares the HTML, along
 * with plain HTML, empty content and JSON null.
 */
import { expect, test } from 'vitest'
import { richJsonToHtml } from './rich-json'

const blocks = (...list: object[]) => JSON.stringify({ blocks: list })

// Some rows differ in one detail only: a text with a real tag keeps its bare < and &, while one
// without tags is escaped. Level 9 is capped at h6, the empty list item and the image without a
// source leave nothing behind, and the space after "Hello" survives because parts of a line aren't
// trimmed. The unknown callout becomes a paragraph.
test.each([
  ['<p>三步</p>', '<p>三步</p>'],
  ['', ''],
  ['null', ''],
  [blocks({ type: 'header', data: { text: '第一步', level: 9 } }, { type: 'paragraph', data: { text: '1 < 2 & <b>粗</b>' } }), '<h6>第一步</h6><p>1 < 2 & <b>粗</b></p>'],
  [blocks({ type: 'paragraph', data: { text: '"1" < 2' } }), '<p>&quot;1&quot; &lt; 2</p>'],
  [blocks({ type: 'list', data: { style: 'ordered', items: ['上传', '', '生成'] } }), '<ol><li>上传</li><li>生成</li></ol>'],
  [blocks({ type: 'image', data: { file: { url: '/a.png?x="1"' } } }, { type: 'image' }), '<img src="/a.png?x=&quot;1&quot;">'],
  [JSON.stringify({ type: 'doc', content: [{ type: 'heading', attrs: { level: 3 }, content: [{ type: 'text', text: '积分' }] }, { type: 'bulletList', content: [{ type: 'listItem', content: [{ type: 'paragraph', content: [{ type: 'text', text: '充值' }] }] }] }] }), '<h3>积分</h3><ul><li><p>充值</p></li></ul>'],
  [JSON.stringify({ type: 'paragraph', content: [{ type: 'text', text: 'Hello ' }, { type: 'text', text: 'world' }] }), '<p>Hello world</p>'],
  [JSON.stringify({ type: 'p', children: [{ type: 'strong', text: 'Hello ' }, 'dear ', 'world'] }), '<p><strong>Hello </strong>dear world</p>'],
  [JSON.stringify([{ name: 'a', attrs: { href: 'https://velquarin.example' }, children: [{ type: 'text', text: '帮助' }] }, { type: 'callout', text: '注意' }]), '<a href="https://velquarin.example">帮助</a><p>注意</p>'],
])('%s is drawn as %s', (content, html) => {
  expect(richJsonToHtml(content)).toBe(html)
})
