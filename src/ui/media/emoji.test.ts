/*
 * Checks how a text is split into plain parts and emoji keys.
 */
import { expect, test } from 'vitest'
import { parseEmojiTokens } from './emoji'

// A token without its last bracket counts only at the text's end.
test.each([
  ['a[[emoji:emoji-01-smile]]b', ['a', 'emoji-01-smile', 'b']],
  ['好[[emoji:emoji-02-laugh]', ['好', 'emoji-02-laugh']],
  ['[[emoji:emoji-02-laugh] 好', ['[[emoji:emoji-02-laugh] 好']],
  ['[[emoji:unheard-of]]', []],
  ['', []],
])('"%s"', (text, shown) => {
  expect(parseEmojiTokens(text).map(part => part.type === 'text' ? part.value : part.key)).toEqual(shown)
})
