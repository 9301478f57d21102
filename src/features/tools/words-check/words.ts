import { listOf, record, text } from '@/core/requests/answer'
import { askV2 } from '@/core/requests/request'

/** The ids of the word types to check for. */
export const loadSensitiveWordTypes = () => askV2({
  url: '/zevo/api/sys_dict/get_types_data',
  payload: { types: 'sensitive_word_type', is_system: 0 },
  read: record({ sensitive_word_type: listOf(record({ id: text })) }),
}).then(({ sensitive_word_type }) => sensitive_word_type.map(({ id }) => id))

export const checkSensitiveWords = (content: string) => askV2({
  url: '/zevo/api/tools/v1/sensitive_word/check',
  method: 'POST',
  payload: { content },
  read: listOf(record({ word: text, type: text })),
})

export interface SensitiveSpan { value: string, isRed: boolean }

/** Splits a text at these words, from the left; when several start at the same place, the longest is used. */
export function findSensitiveSpans(words: readonly string[], content: string): SensitiveSpan[] {
  const longestFirst = words.filter(Boolean).sort((a, b) => b.length - a.length)
  const spans: SensitiveSpan[] = []
  let plain = 0
  for (let at = 0; at < content.length;) {
    const word = longestFirst.find(word => content.startsWith(word, at))
    if (!word) {
      at++
      continue
    }
    if (at > plain)
      spans.push({ value: content.slice(plain, at), isRed: false })
    spans.push({ value: word, isRed: true })
    plain = at += word.length
  }
  if (plain < content.length)
    spans.push({ value: content.slice(plain), isRed: false })
  return spans
}

/** Replaces Chinese words by their pinyin, others by asterisks. */
export async function replaceSensitive(spans: readonly SensitiveSpan[]): Promise<SensitiveSpan[]> {
  const { pinyin } = await import('pinyin-pro')
  const harmless = (word: string) => /[\u4E00-\u9FA5]/.test(word) ? pinyin(word, { nonZh: 'removed' }) : '*'.repeat(word.length)
  return spans.map(({ value, isRed }) => ({ value: isRed ? harmless(value) : value, isRed: false }))
}
