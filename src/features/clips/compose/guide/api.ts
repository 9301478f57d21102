/*
 * Reads the user guide from the back end: its categories with their articles, the articles that
 * match a keyword, and one article in full. Lists carry only ids and titles, so the content has to
 * be fetched by id.
 */
import { listOf, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const root = '/api/slice/v1/compose_guide'
const summary = record({ id: text, title: text })

export async function listGuide() {
  const { list } = await requestV3({ url: `${root}/category_list`, read: record({ list: listOf(record({ id: text, name: text, articles: listOf(summary) })) }) })
  return list.map(({ articles, ...category }) => ({ ...category, questions: articles }))
}

export const searchGuide = async (keyword: string) =>
  (await requestV3({ url: `${root}/search`, payload: { keyword }, read: record({ list: listOf(summary) }) })).list

export const getArticle = (id: string) => requestV3({
  url: `${root}/detail`,
  payload: { id },
  // An answer without data is read as an empty object, which gives an article whose fields are
  // missing.
  read: data => patchOf({ title: text, content: text })(data ?? {}),
})
