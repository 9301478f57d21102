/*
 * Checks how sensitive words are found in a text and then replaced.
 */
import { expect, test } from 'vitest'
import { findSensitiveSpans, replaceSensitive } from './words'

const marked = (words: string[], text: string) => findSensitiveSpans(words, text).map(({ value, isRed }) => isRed ? `[${value}]` : value).join('|')

// At the same place the longer word wins; a word that overlaps an earlier find is passed over, and
// an empty word finds nothing.
test.each([
  [['ab', 'abc'], 'xabcx', 'x|[abc]|x'],
  [['ab', 'bc'], 'abc', '[ab]|c'],
  [['最好', ''], '最好的，最好', '[最好]|的，|[最好]'],
  [[], 'abc', 'abc'],
])('of %j in "%s": %s', (words, text, spans) => {
  expect(marked(words, text)).toBe(spans)
})

test('found words are replaced by their pinyin or by asterisks', async () => {
  // Latin letters beside Chinese ones are dropped: 国家ab becomes guó jiā.
  const spans = await replaceSensitive(findSensitiveSpans(['第一', 'vx', '国家ab'], '第一名加vx国家ab'))
  expect(spans.map(({ value }) => value)).toEqual(['dì yī', '名加', '**', 'guó jiā'])
})
