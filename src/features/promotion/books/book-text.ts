/*
 * Puts a book's state, length and score into one line, leaving out unknown parts, and checks the
 * form of ids.
 */
import type { BookDetail } from './api'

/** Books and chapters alike. */
export const isBookId = (id: string): boolean => /^\d{1,64}$/.test(id)

/**
 * Going back through `Number` drops a trailing zero: 20,000 characters give '2.0', then '2'.
 */
const short = (value: number) => String(Number(value.toFixed(1)))
function stateOf(status: string): string {
  if (status === '1' || status.endsWith('_COMPLETED'))
    return '已完结'
  return status === '2' || status.endsWith('_SERIALIZING') ? '连载中' : ''
}

/** "连载中 · 1.2万字 · 8.6分" */
export const bookFacts = ({ creation_status, word_num, score }: Pick<BookDetail, 'creation_status' | 'word_num' | 'score'>): string => [
  stateOf(creation_status),
  word_num > 0 && (word_num >= 10_000 ? `${short(word_num / 10_000)}万字` : `${word_num}字`),
  score > 0 && `${short(score)}分`,
].filter(Boolean).join(' · ')
