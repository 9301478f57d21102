/*
 * Asks the back end for promotion projects and project types, and turns the raw rows into what the
 * pages use. Both project lists go through `listProjects`, which adds the common parameters and
 * reads each row with `project`.
 */
import type { Read, Reader } from '@/core/requests/answer'
import { fields, key, listOf, number, optional, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const PROMOTE = '/api/monetize_traffic/v1/promote/'

const task = record({
  task_name: text,
  price: optional(number),
  /** 2: a share in percent. */
  js_fs: number,
  is_hidden: number,
})
/**
 * Hidden tasks are dropped. A visible one with `price` 12.5 and `js_fs` 2 becomes `{ price: 12.5,
 * isShare: true }`.
 */
const tasks = (value: unknown) => listOf(task)(value)
  .filter(({ is_hidden }) => is_hidden !== 1)
  .map(({ task_name, price, js_fs }) => ({ task_name, price, isShare: js_fs === 2 }))

/** The first tag; its place in the answer depends on the list. */
function firstTag(value: unknown): string {
  // With an array in `tag_name` its first entry counts. Otherwise the names in `tag_list` go
  // before `tag_name`: a list with "A" beside the name "B" gives "A".
  const { tag_name, tag_list } = fields(value)
  const [first = ''] = Array.isArray(tag_name) ? tag_name : [...listOf(record({ tag_name: text }))(tag_list).map(tag => tag.tag_name), tag_name]
  return text(first)
}

const own = record({
  id: key,
  name: text,
  icon: text,
  project_kind: number,
  /** Cents. */
  price: number,
  task_list: optional(tasks),
  max_price: number,
  max_individual_income: text,
  application_count: number,
})
const project = (value: unknown) => ({ ...own(value), tag: firstTag(value) })
export type PromotionProject = Read<typeof project>

/**
 * `payload` is spread last, so a caller can replace the defaults.
 */
const listProjects = (payload: object) => requestV3({
  url: `${PROMOTE}get_project_list`,
  method: 'POST',
  payload: { page_method: 1, page_size: 20, get_vqr: 1, vqr_status: 1, tab_type: 1, ...payload },
  read: record({ list: listOf(project), next_cursor: text }),
})
/**
 * Drops `next_cursor`, so this is just the first page.
 */
export const listHotProjects = () => listProjects({ cursor: '', is_hot: 1 }).then(({ list }) => list)
export const listProjectsOfType = (tag_project_type: string | undefined, cursor: string) => listProjects({ cursor, tag_project_type })

const projectType: Reader<{ tag_id: string, tag_name: string, status: number }> = record({ tag_id: text, tag_name: text, status: number })
export const listProjectTypes = () => requestV3({
  url: `${PROMOTE}get_project_tag_list`,
  method: 'POST',
  payload: { page_method: 1, cursor: '', page_size: 50, tag_type: 1, belong_subject: 2, status: 1 },
  read: record({ list: listOf(projectType) }),
}).then(({ list }) => list.filter(({ status }) => status === 1))
