import type { Read } from '@/core/requests/answer'
import { fields, listOf, MalformedAnswer, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { getStoreTaskItems } from '@/features/showcases/shared/tasks/api'

const row = record({ task_id: text, operation: number, status: number, created_at: text })
export type LogRow = Read<typeof row>
const page = record({ list: listOf(row), next_cursor: text })

interface LogQuery {
  cursor: string
  page_size: number
  /** In Unix seconds; empty for no limit. */
  start_time: number | ''
  end_time: number | ''
  /** Empty for all kinds. */
  operation: number | ''
}
/** The log of changes to the user's showcases. */
export const listTasks = (payload: LogQuery) => requestV3({
  url: '/api/store/v1/task/list',
  payload,
  ignoreDefaultErrorToast: true,
  // The answer is either the page itself or a record around it, which may be a refusal.
  read: (value) => {
    const { code, data } = fields(value)
    if (number(code))
      throw new MalformedAnswer(`refused: ${text(code)}`)
    return page(data ?? value)
  },
})

/** Turns the id from a QR code into the task's id. */
export const transformTaskId = (id: string) =>
  requestV3({ url: '/api/store/v1/task/transform', payload: { id }, ignoreDefaultErrorToast: true, read: record({ task_id: neededText }) })

interface ItemsQuery {
  task_id: string
  cursor: string
  onlyFailed: boolean
  /** "2" for tasks of the selection cart. */
  type?: string
}
export const listTaskItems = ({ onlyFailed, type, ...query }: ItemsQuery) => getStoreTaskItems({
  ...query,
  keyword_type: 'title',
  keyword: '',
  is_failed: onlyFailed ? 1 : '',
  page_size: 10,
  ...type && { type },
})
