import type { FieldErrors, FieldValues, FormField } from '../fields/form-field'
import type { TaskField } from '../fields/task-fields'
import dayjs from 'dayjs'
import { fields, MalformedAnswer, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { useUserStore } from '@/trade/people/user'
import { getPromotionAccountDetail } from '../../accounts/platform-accounts'
import { questionsOf } from '../../questions'
import { checkTypedField, chosenOption, readTaskField } from '../fields/task-fields'

/** The report of a published work to the outside task platform. */

const path = '/api/monetize_traffic/v1/rentuibang/'

// --- Its questions ----------------------------------------------------------------------------

const controls: Readonly<Record<string, FormField['control']>> = { 2: 'image', 3: 'video', 4: 'select', 11: 'select' }
const read = readTaskField((type, rule) => {
  if (rule === '5' && type !== '3')
    return 'select'
  return type === '1' && rule === '9' ? 'date' : controls[type] ?? 'text'
})

/** The platform refuses works without these, even when it marks them as optional. */
const neededKeys = ['promotionUrl', 'publishDate']
const neededNames = ['推广视频链接', '作品发布链接', '视频发布日期', '作品发布日期']

export const isBackfillFieldRequired = ({ required, key, name }: TaskField, isKuaishou: boolean): boolean =>
  required || neededKeys.includes(key) || [...neededNames, ...isKuaishou ? ['作品标题'] : []].some(needed => name.includes(needed))

/** Only required questions are shown. */
export const readReportFields = (given: unknown, isKuaishou: boolean): TaskField[] => questionsOf(read)(given)
  .filter(field => isBackfillFieldRequired(field, isKuaishou))
  .map(field => ({ ...field, required: true }))

export const getReportFields = (rtb_pid: string, isKuaishou: boolean): Promise<TaskField[]> => requestV3({
  url: `${path}get_tj_info_filed_from_rtb`,
  method: 'POST',
  payload: { rtb_pid },
  read: (value) => {
    const { list } = fields(value)
    // Without questions the report would be empty.
    if (!list)
      throw new MalformedAnswer('no list of fields')
    return readReportFields(list, isKuaishou)
  },
})

/** The stored picture of an account's homepage; only for accounts of the user's company. */
export async function getStoredScreenshot(platform: number, account_id: string): Promise<string> {
  const found = await getPromotionAccountDetail(platform, account_id)
  const { company_id } = useUserStore()
  if (!company_id || found.company_base.company_id !== String(company_id) || found.platform !== platform)
    throw new Error('the account belongs to somebody else')
  return found.snap
}

// --- The answers ------------------------------------------------------------------------------

/** Both are in ms. */
interface Days { first?: number, today: number }

/** Checks in addition to those for the field's type; they return the error. */
const checks: Readonly<Record<string, (value: string, days: Days) => string>> = {
  // Users may paste the text that an app shares, with the link inside.
  promotionUrl: value => !value ? '请输入推广视频链接' : /https?:\/\/[^\s<>"]/i.test(value) ? '' : '请输入有效的链接',
  publishDate: (value, { first, today }) => {
    if (first && dayjs(value).isBefore(first, 'day'))
      return '发布日期不能早于项目发布时间'
    return dayjs(value).isAfter(today, 'day') ? '发布日期不能晚于今天' : ''
  },
}

export const checkReport = (all: readonly TaskField[], values: FieldValues, days: Days): FieldErrors =>
  Object.fromEntries(all.map((field) => {
    const value = text(values[field.key]).trim()
    const typed = field.key === 'promotionUrl' ? '' : checkTypedField({ ...field, name: field.label || '内容' }, value)
    return [field.key, typed || checks[field.key]?.(value, days)]
  }).filter(([, message]) => message))

export interface TaskReport {
  /** The voucher's code. */
  qr_code: string
  vqr_pid: string
  fields: readonly TaskField[]
  values: FieldValues
}

/** The answer to a choice is its option's id. */
export const submitRentuibangRefill = ({ qr_code, vqr_pid, fields, values }: TaskReport): Promise<void> => requestV3({
  url: `${path}submit_refill`,
  method: 'POST',
  payload: {
    qr_code,
    vqr_pid,
    data_list: fields.map(field => ({ id: chosenOption(field, values)?.id || field.id, name: field.name, value: text(values[field.key]).trim(), type: field.type })),
  },
  ignoreDefaultErrorToast: true,
  read: () => undefined,
})
