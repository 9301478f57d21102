/*
 * Loads a task's questions, splits them between the user and the chosen account, then builds and
 * sends the application. The form from getTaskForm goes through fieldsToShow for display and again
 * inside applicationPayload, so what is shown and what is sent pass the same filter. The two
 * Douyin questions are filtered out there, and accountAnswers fills them in from the account.
 * Nothing is kept between calls: the caller passes the form and the values each time.
 */
import type { FieldValues } from '../fields/form-field'
import type { TaskField } from '../fields/task-fields'
import type { TaskPlatformBookList } from '../pickers/SelectBook.vue'
import type { SelectedPromotionAccount } from '../pickers/selected-account'
import { fields, listOf } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { PromotionPlatform } from '../../codes'
import { answerOf, askedFields, readApplyFields } from '../fields/task-fields'

/** An application for a code of the outside task platform. */
export interface TaskForm {
  fields: TaskField[]
  /** A book list has to be chosen. */
  wantsBooks: boolean
}

const path = '/api/monetize_traffic/v1/rentuibang/'

export const getTaskForm = (rtb_pid: string): Promise<TaskForm> => requestV3({
  url: `${path}get_bb_zd_from_rtb`,
  method: 'POST',
  payload: { rtb_pid },
  read: (value) => {
    const { list } = fields(value)
    // The first row with a filled-in has_shudan decides for the whole list. Rows with '', 2 and 0
    // give 2, so books are wanted; if 0 came first, the 2 would not count. Without such a row
    // Number gives NaN, which matches nothing.
    const wish = listOf(fields)(list).map(({ has_shudan }) => has_shudan).find(wish => wish !== undefined && wish !== null && wish !== '')
    return { fields: readApplyFields(list), wantsBooks: [1, 2, 3].includes(Number(wish)) }
  },
})

// --- Answers from the account -----------------------------------------------------------------

const isDouyinUid = ({ bs, name }: TaskField) => ['douyin_uid', 'douyinUid'].includes(bs) || name.includes('抖音UID')
const isDouyinNumber = ({ key, name }: TaskField) => ['douyin_unique_id', 'douyinUniqueId', 'unique_id', 'uniqueId'].includes(key) || name.includes('抖音号')

/** The questions that the user has to answer. */
export const fieldsToShow = (form: TaskForm, values: FieldValues): TaskField[] =>
  askedFields(form.fields, values).filter(field => !isDouyinUid(field) && !isDouyinNumber(field))

export interface TaskApplication {
  projectId: string | number
  values: FieldValues
  platform: PromotionPlatform
  account?: SelectedPromotionAccount
  book?: TaskPlatformBookList
}

function accountAnswers(form: TaskForm, values: FieldValues, { douyin_uid, unique_id }: SelectedPromotionAccount) {
  const asked = askedFields(form.fields, values)
  const own = [{ field: asked.find(isDouyinUid), value: douyin_uid }, { field: asked.find(isDouyinNumber), value: unique_id }]
  return own.flatMap(({ field, value }) => {
    // The account's value is put under the question's own key, so that answerOf can treat it like
    // a typed answer. Without one, the form's values are used, and an answer that is still empty
    // is dropped.
    const answer = field && answerOf(field, value ? { [field.key]: value } : values)
    return answer?.value ? [{ ...answer, bs: field!.key }] : []
  })
}

export const applicationPayload = (form: TaskForm, { projectId, values, platform, account, book }: TaskApplication) => ({
  vqr_pid: projectId,
  data_list: [
    ...fieldsToShow(form, values).filter(({ bs }) => bs).map(field => answerOf(field, values)),
    ...account ? accountAnswers(form, values, account) : [],
    ...book ? [{ id: '', name: '', bs: 'shudan_id', value: book.id, type: '' }] : [],
  ],
  ...account && {
    account_id: account.account_id,
    platform,
    account: {
      account_id: account.account_id,
      account_name: account.nick_name,
      avatar: account.avatar,
      follower_count: account.fans_count,
      unique_id: account.unique_id,
      ...platform === PromotionPlatform.DOUYIN && account.douyin_uid && { douyin_uid: account.douyin_uid },
    },
  },
})

/**
 * The default error toast is turned off, so the caller has to tell the user about a failure.
 */
export const applyForTask = (payload: ReturnType<typeof applicationPayload>): Promise<unknown> =>
  requestV3({ url: `${path}apply_promote`, method: 'POST', payload, ignoreDefaultErrorToast: true })
