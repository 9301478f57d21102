/*
 * Reads a streamer's questions as categories, as matches for a word, or singly with the full
 * answer.
 */
import { listOf, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Common questions of slicers; each streamer has their own collection. */
const root = '/api/slice/v1/faq'
const summary = record({ id: text, title: text })

export async function listFaq(kol_author_id: string) {
  const { list } = await requestV3({ url: `${root}/category_list`, payload: { kol_author_id }, read: record({ list: listOf(record({ id: text, name: text, faqs: listOf(summary) })) }) })
  // The service's `faqs` is renamed to `questions`; the other fields of a category stay as they
  // are.
  return list.map(({ faqs, ...category }) => ({ ...category, questions: faqs }))
}

export const searchFaq = async (kol_author_id: string, keyword: string) =>
  (await requestV3({ url: `${root}/search`, payload: { kol_author_id, keyword }, read: record({ list: listOf(summary) }) })).list

export const getFaq = (kol_author_id: string, id: string) => requestV3({
  url: `${root}/detail`,
  payload: { id, kol_author_id },
  // An answer with null data is read as an empty object, so title and content are simply missing.
  read: data => patchOf({ title: text, content: text })(data ?? {}),
})
