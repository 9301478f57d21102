import type { Read } from '@/core/requests/answer'
import { key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { goodsWith } from '@/trade/goods/goods-record'

/** An application for a free sample, from the merchant's review to the seller's homework. */
export const sampleApplication = goodsWith(patchOf({
  id: key,
  apply_no: text,
  title: text,
  cover: text,
  url: text,
  derive_sub_status: number,
  // The account that applied.
  avatar: text,
  nickname: text,
  level: number,
  /** The person who helped with the application, or 0. */
  push_admin_id: number,
  push_admin_name: text,
  push_admin_image: text,
  note: text,
  created_at: text,
  check_at: text,
  send_at: text,
  take_at: text,
  opus_apply_at: text,
  finished_at: text,
  job_reject_at: text,
  delay_create_time: text,
  closed_at: text,
  reject_reason: text,
  opus_reject_reason: text,
  delay_reason: text,
  /** The title of the closing reason. */
  reason_content: text,
  /** The refused homework that closed the application; `type` 5 is homework handed in by the user. */
  reject_opus: record({ type: number }),
  /** 2 is on the way, 3 is delivered. */
  logistics_status: number,
  logistics_company: text,
  logistics_no: text,
  /** JSON */
  delivery_address: text,
  time_line: listOf(record({ text, time: text })),
  /** How the back end found the homework done: 1 by sales, 2 by videos. */
  finished_reason: number,
  order_count: number,
}))
export type SampleApplication = Read<typeof sampleApplication>

// --- The states -------------------------------------------------------------------------------

const times = {
  created_at: '申请时间',
  check_at: '通过时间',
  send_at: '发货时间',
  take_at: '收货时间',
  opus_apply_at: '提交时间',
  finished_at: '完成时间',
  closed_at: '关闭时间',
  delay_create_time: '延期审核时间',
  job_reject_at: '不通过时间',
}

export type Step = 'cancel' | 'remind' | 'receive' | 'withdraw' | 'decline' | 'submit'
export type HomeworkKind = 'byHand' | 'found' | 'declined'
type Tone = 'pending' | 'success' | 'primary' | 'danger' | 'cancel' | ''

interface Status {
  text: string
  tone: Tone
  /** The time that is shown in this state. */
  time: keyof typeof times
  /** Actions in this state; adding the product to showcases is always possible. */
  steps: Step[]
  /** The title on the application's page. */
  title: string
  homework?: HomeworkKind
}

const DETAILS = '申样详情'
const closed = (text: string, tone: Tone, title = text, homework?: HomeworkKind): Status => ({ text, tone, time: 'closed_at', steps: [], title, homework })
const refused = (homework: HomeworkKind): Status => ({ text: '审核不通过', tone: 'danger', time: 'job_reject_at', steps: ['decline', 'submit'], title: '审核不通过', homework })

const statuses: Record<number, Status> = {
  1: { text: '审核中', tone: 'pending', time: 'created_at', steps: ['cancel'], title: '审核中' },
  2: { text: '申请通过', tone: 'success', time: 'check_at', steps: ['remind'], title: '待发货' },
  3: { text: '物流中', tone: 'primary', time: 'send_at', steps: ['receive'], title: '物流中' },
  4: { text: '已签收', tone: 'success', time: 'send_at', steps: ['receive'], title: '已签收' },
  5: { text: '已收货', tone: 'success', time: 'take_at', steps: ['decline', 'submit'], title: '待交作业' },
  6: { text: '未过审/不交作业', tone: 'danger', time: 'opus_apply_at', steps: ['withdraw'], title: '平台审核中', homework: 'declined' },
  7: { text: '手动提交作业', tone: 'success', time: 'opus_apply_at', steps: ['withdraw'], title: '平台审核中', homework: 'byHand' },
  8: { text: '自动完成作业', tone: 'success', time: 'finished_at', steps: [], title: '已完成', homework: 'found' },
  9: { text: '手动完成作业', tone: 'success', time: 'finished_at', steps: [], title: '已完成', homework: 'byHand' },
  10: closed('已关闭', 'cancel'),
  11: closed('样品拒绝', 'danger'),
  12: closed('作业关闭', 'cancel', '作业关闭', 'declined'),
  13: closed('拒绝发货', 'danger'),
  14: closed('取消申请', 'cancel'),
  15: closed('其它', '', DETAILS),
  17: { text: '延期发货中', tone: 'danger', time: 'delay_create_time', steps: [], title: DETAILS },
  18: refused('declined'),
  19: refused('byHand'),
}

export const statusOf = ({ derive_sub_status = 0 }: Partial<SampleApplication>): Status => statuses[derive_sub_status] ?? closed('', '', DETAILS)
export const isRefusedHomework = ({ derive_sub_status }: SampleApplication): boolean => derive_sub_status === 18 || derive_sub_status === 19

export function timeOf(sample: SampleApplication): string {
  const { time } = statusOf(sample)
  return `${times[time]}：${sample[time] ?? ''}`
}

interface Reason { label: string, text: string, isBad: boolean }
const reasons: Record<number, { label: string, field: 'reject_reason' | 'delay_reason', isBad: boolean }> = {
  11: { label: '拒绝原因', field: 'reject_reason', isBad: true },
  13: { label: '拒绝原因', field: 'reject_reason', isBad: true },
  14: { label: '取消原因', field: 'reject_reason', isBad: false },
  17: { label: '延期原因', field: 'delay_reason', isBad: true },
}
const FIRST_CLOSED = 10

/** The reason for a refusal, a delay or the end of the application. */
export function reasonOf(sample: SampleApplication): Reason | undefined {
  const { derive_sub_status: status = 0, opus_reject_reason, reject_reason } = sample
  if (isRefusedHomework(sample))
    return opus_reject_reason ? { label: '不通过原因', text: opus_reject_reason, isBad: true } : undefined
  const own = reasons[status]
  const text = own && sample[own.field]
  if (own && text)
    return { label: own.label, text, isBad: own.isBad }
  return status >= FIRST_CLOSED && reject_reason ? { label: '关闭原因', text: reject_reason, isBad: false } : undefined
}

const BY_HAND = 5
const LAST_CLOSED = 15
/** The reason for the end as the application's page shows it. */
export function closingOf({ derive_sub_status: status = 0, reject_opus, reason_content = '', reject_reason = '' }: SampleApplication) {
  if (status < FIRST_CLOSED || status > LAST_CLOSED)
    return undefined
  const title = reject_opus ? `${reject_opus.type === BY_HAND ? '手动交作业' : '未过审/不交作业'}审核被拒` : reason_content
  return title || reject_reason ? { title, text: reject_reason } : undefined
}
