/*
 * Reads the book catalogues of two sources and brings their differing answers into one `Book`
 * shape. Lists of 番茄 are narrowed by ranking and filters and paged by number, while 七猫 is narrowed
 * by category and paged by cursor. For a 番茄 book there are also details, chapters and chapter
 * texts; these calls turn off the default error toast, so callers must handle a failure
 * themselves.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The catalogues of 番茄 and 七猫, in which promoters find books to apply for. */
const ask = <T>(path: string, payload: object, read: (value: unknown) => T, ignoreDefaultErrorToast = false) =>
  requestV3({ url: `/api/monetize_traffic/v1/${path}`, method: 'POST', payload, read, ignoreDefaultErrorToast })

export interface Book {
  id: string
  name: string
  cover: string
  author: string
  /** Too short to apply for. */
  isShort: boolean
}

// --- 番茄 -------------------------------------------------------------------------------------

const SHORT = 8
const fanqieBook = (value: unknown): Book => {
  const { book_id, book_name, book_cover, author, genre } = record({ book_id: text, book_name: text, book_cover: text, author: text, genre: number })(value)
  // The genre decides: a book with genre 8 is short, one with any other genre is not.
  return { id: book_id, name: book_name, cover: book_cover, author, isShort: genre === SHORT }
}

const filter = record({ key: text, name: text, options: listOf(record({ name: text, value: text })) })
export type BookFilter = Read<typeof filter>
/**
 * An empty `rank_id` becomes '0', so each ranking has an id that can be sent back in a query.
 */
const ranking = record({ rank_id: (value: unknown) => text(value) || '0', name: text, filters: listOf(filter) })

/** The rankings, each with its own filters. */
export const getContentMenu = (content_tab: number) =>
  ask('fanqie/platform_content_menu', { content_tab }, record({ genre: number, menu_details: listOf(ranking) }))

/**
 * The page number is kept out of the query, so one query serves for all its pages. At 20 books a
 * page, page 2 starts with the 41st book.
 */
interface FanqieQuery { content_tab: number, genre: number, rank_id: string, key_word: string, filters: { key: string, value: string }[] }
/** Pages count from 0. */
export const listFanqieBooks = (query: FanqieQuery, page: number) =>
  ask('fanqie/get_fanqie_book_list', { ...query, page, page_size: 20 }, record({ list: listOf(fanqieBook), total: number }))

// --- 七猫 -------------------------------------------------------------------------------------

const qimaoBook = (value: unknown): Book => {
  const { book_id, book_name, cover, author } = record({ book_id: text, book_name: text, cover: text, author: text })(value)
  // No genre is read from this catalogue, so its books are never marked as short.
  return { id: book_id, name: book_name, cover, author, isShort: false }
}

/**
 * Makes a single request for up to 100 entries and keeps just their names, which `listQimaoBooks`
 * takes as `first_category`.
 */
export const listQimaoCategories = () =>
  ask('qimao/get_category_list', { page: 1, page_size: 100 }, record({ list: listOf(record({ first_category: text })) }))
    .then(({ list }) => list.map(({ first_category }) => first_category))

/**
 * To go on, pass the `next_cursor` of one answer as the `cursor` of the next call, with the same
 * query; a cursor belongs to the list it came from.
 */
export const listQimaoBooks = (query: { key_word: string, first_category: string }, cursor: string) =>
  ask('qimao/get_qimao_book_list', { page_method: 1, page_size: 20, cursor, ...query }, record({ list: listOf(qimaoBook), next_cursor: text }))

// --- A book of 番茄 ---------------------------------------------------------------------------

const detail = record({
  book_id: text,
  book_name: neededText,
  author: neededText,
  book_cover: text,
  book_abstract: text,
  categories: listOf(text),
  /** A number or a name. */
  creation_status: text,
  word_num: number,
  score: number,
})
export type BookDetail = Read<typeof detail>

/** An answer about another book fails. */
export async function getBookDetail(book_id: string): Promise<BookDetail> {
  const { book } = await ask('fanqie/get_fanqie_book_detail', { book_id }, record({ book: detail }), true)
  // The comparison is exact, so the id must be passed just as the back end writes it, without
  // spaces around it.
  if (book.book_id !== book_id)
    throw new Error('another book')
  return book
}

/**
 * Only a literal `true` allows reading; 1 or 'true' counts as no, and `listChapters` then drops
 * the chapter.
 */
const chapter = record({ item_id: text, chapter_name: text, can_preview: (value: unknown) => value === true })
export type Chapter = Read<typeof chapter>

/** The chapters that may be read. */
export const listChapters = (book_id: string): Promise<Chapter[]> =>
  ask('fanqie/get_fanqie_chapter_list', { book_id }, record({ list: listOf(chapter) }), true)
    .then(({ list }) => list.filter(({ can_preview, item_id, chapter_name }) => can_preview && item_id.trim() && chapter_name.trim()))

/** Empty when the chapter has no text, or when the answer is about another chapter. */
export async function getChapterText(book_id: string, item_id: string): Promise<string> {
  const found = await ask('fanqie/get_fanqie_chapter_detail', { book_id, item_id }, record({ item_id: text, content: text }), true)
  // Trimming serves the test alone: a text of mere spaces gives '', any other is returned with its
  // spacing intact. A failed request rejects instead, which lets callers tell failure from
  // emptiness.
  return found.item_id === item_id && found.content.trim() ? found.content : ''
}
