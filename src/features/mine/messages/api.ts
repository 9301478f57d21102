/*
 * Sends the requests of the message centre and reads their answers into typed data. `post` builds
 * a request function from an endpoint's name and a reader, and `itemsOf` reads the lists inside
 * the answers. The default error toast is switched off here, so a caller has to report a failure
 * itself.
 */
import type { Read, Reader } from '@/core/requests/answer'
import { fields, flag, key, listOf, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const post = <T>(name: string, read: Reader<T>) => (payload: object = {}) =>
  requestV3({ url: `/api/message/v1/inbox_messages/${name}`, method: 'POST', payload, ignoreDefaultErrorToast: true, read })
/**
 * A missing answer or missing `items` gives an empty list rather than an error.
 */
const itemsOf = <T>(item: Reader<T>): Reader<T[]> => answer => listOf(item)(fields(answer ?? {}).items ?? [])

const category = patchOf({
  scene_category_id: key,
  scene_category_name: text,
  scene_category_icon: text,
  /** Of the latest message. */
  last_title: text,
  last_content: text,
  last_display_time: text,
  /** Empty when nothing is unread. */
  unread_count_text: text,
  has_unread: flag,
})
export type MessageCategory = Read<typeof category>
export const listMessageCategories = post('scene_category_list', itemsOf(category))

export const readAllMessages = () => requestV3({ url: '/api/message/v1/inbox_messages/read_all', method: 'POST', ignoreDefaultErrorToast: true })

export const listScenes = post('scene_list', itemsOf(patchOf({ scene_id: text, scene_name: text })))

const message = patchOf({ inbox_message_id: text, title: text, created_at_text: text, content: text, jumplink: text })
const messagePage = post('message_list', answer => ({ list: itemsOf(message)(answer), next_cursor: text(fields(answer ?? {}).next_cursor) }))
/**
 * Asks for 20 messages at a time, newest first. The `next_cursor` of one answer is the `cursor`
 * for the page after it.
 */
export const listMessages = (query: { cursor: string, scene_category_id: string, scene_id: string }) =>
  messagePage({ page_method: 1, page_size: 20, order_key: 'created_at', order_value: 'desc', ...query })
