import { imageBaseUrl } from '@/settings'

/** In the order of the emoji panel; their numbers are part of the names. */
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

/** How an emoji stands in a text. */
export const emojiToken = (key: string): string => `[[emoji:${key}]]`
/** How the back end counts a text: an emoji with all of its token. */
export const codePointLength = (text: string): number => [...text].length

type EmojiPart = { type: 'text', value: string } | { type: 'emoji', key: string, url: string }

/** Summaries are cut short: their last token may lack a bracket. */
const TOKEN = /\[\[emoji:([^\]]+)(?:\]\]|\]$)/g

/** An emoji that nobody knows isn't shown. */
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
