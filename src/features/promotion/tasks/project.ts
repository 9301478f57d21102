import type { PromotionTask } from '../prices'
import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, optional, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { ProjectSource } from '../codes'

/** A project with all details that promoters see. */

const task = (value: unknown): PromotionTask & { isHidden: boolean, date_zq: string, js_zq: string } => {
  const { task_name, price, js_fs, is_hidden, date_zq, js_zq } = record({ task_name: text, price: text, js_fs: number, is_hidden: number, date_zq: text, js_zq: text })(value)
  const amount = price.trim() ? Number(price) : Number.NaN
  return { task_name, price: Number.isFinite(amount) ? amount : undefined, isShare: js_fs === 2, isHidden: is_hidden === 1, date_zq, js_zq }
}
export type ProjectTask = ReturnType<typeof task>

const contentModule = record({
  title: text,
  sub_title: text,
  rich_text: text,
  is_expand: flag,
  /** Courses of the learning centre, in place of a text. */
  course: optional(record({ course_ids: listOf(text) })),
})
export type ContentModule = Read<typeof contentModule>

const detail = record({
  project: record({ id: key, name: text, icon: text, rtb_pid: text, p_from: number, project_kind: number }),
  book_link: text,
  official_task_url: text,
  task_list: listOf(task),
  /** Unix seconds; "0" or empty: unknown. */
  vqr_shelf_at: text,
  last_updated_at: text,
  promote_platform: listOf(number),
  /** 2: promoters needn't register the account they publish on. */
  promotion_account_required: number,
  tag_project_type_info: record({ tag_id: text }),
  common_tools: (value: unknown) => value,
  detail_config: record({ categories: listOf(record({ name: text, modules: listOf(contentModule) })) }),
})
export type ProjectDetail = Read<typeof detail>

export const getProjectDetail = (vqr_pid: string | number): Promise<ProjectDetail> =>
  requestV3({ url: '/api/monetize_traffic/v1/promote/get_project_detail', method: 'POST', payload: { vqr_pid }, read: detail })

/** Whether it only bundles the tasks of other projects. */
export const isAggregate = ({ project }: ProjectDetail): boolean => project.project_kind === 1
export const visibleTasks = ({ task_list }: ProjectDetail): ProjectTask[] => task_list.filter(({ isHidden }) => !isHidden)

export const isFanqieProject = ({ project }: ProjectDetail): boolean => project.p_from === ProjectSource.FANQIE
/** 番茄 itself has a page with the tasks of these. */
export const hasFanqieOfficialTasks = (detail: ProjectDetail): boolean => isFanqieProject(detail) && ['2', '6', '16'].includes(detail.project.rtb_pid)
