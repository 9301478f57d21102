import { imageBaseUrl } from '@/settings'

/** In the order of the emoji panel. The position is part of the emoji's name. */
const names = [
  'smile',
  'laugh',
  'shocked',
  'heart-eyes',
  'tears-of-joy',
  'confirmed',
  'sparkling-eyes',
  'wink-tongue',
  'pleading',
  'heart-hands',
  'thumbs-up',
  'touched',
  'eye-roll',
  'confused',
  'furious',
  'speechless',
  'wave',
  'cover-mouth',
  'money-eyes',
  'thanks',
  'cheer',
  'sobbing',
  'kiss',
  'applause',
  'cool',
  'phone',
  'watermelon',
  'silly',
  'angry',
  'sad',
  'nervous-sweat',
  'shy',
  'celebrate',
  'good-night',
  'sleepy',
]
export const communityEmojis = names.map((name, index) => {
  const key = `emoji-${String(index + 1).padStart(2, '0')}-${name}`
  return { key, url: `${imageBaseUrl}/emoji/${key}.png` }
})
const emojiUrlByKey = new Map(communityEmojis.map(({ key, url }) => [key, url]))

/** The text that stands for an emoji. */
export const emojiToken = (key: string): string => `[[emoji:${key}]]`
/** The length of a text as the back end counts it: an emoji counts with its whole token. */
export const codePointLength = (text: string): number => [...text].length

type EmojiPart = { type: 'text', value: string } | { type: 'emoji', key: string, url: string }

/** Summaries are cut, so the last token may lack a bracket. */
const TOKEN = /\[\[emoji:([^\]]+)(?:\]\]|\]$)/g

/** Unknown emojis are left out. */
export function parseEmojiTokens(text: string): EmojiPart[] {
  const parts: EmojiPart[] = []
  let end = 0
  const addText = (value: string) => value && parts.push({ type: 'text', value })
  for (const token of text.matchAll(TOKEN)) {
    addText(text.slice(end, token.index))
    end = token.index + token[0].length
    const key = token[1]!
    const url = emojiUrlByKey.get(key)
    if (url)
      parts.push({ type: 'emoji', key, url })
  }
  addText(text.slice(end))
  return parts
}
