import type { AskedGoods } from './asked-goods'
import type { V2Envelope } from '@/core/requests/request'
import type { ModalOptions } from '@/runtime/feedback'
import { fields, number, patchOf, text } from '@/core/requests/answer'
import { isAccepted, wordsForUsers } from '@/core/requests/refusal'
import { requestV2 } from '@/core/requests/request'

/** One product of an application. */
export interface ApplicationItem {
  activity_goods_id: string
  share_id?: string | number
  channel?: string | number
}

interface Check { activity_goods_id: string, site_info_id: number, author_id: string, validate_type: string }
/** Checks whether the account may have samples of these goods. Resolves to the whole answer. */
export const validateAccount = (payload: Check) => requestV2({
  url: '/zevo/v2/compass_sample_apply/validate_account',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: patchOf({
    code: number,
    msg: text,
    /** The reasons why the account can't have some goods, by their ids. */
    data: fields,
  }),
})
type Answer = Awaited<ReturnType<typeof validateAccount>>

export interface Verdict {
  /** The goods to apply for; undefined leaves them unchanged. */
  items?: ApplicationItem[]
  /** A question or a notice. */
  dialog?: ModalOptions
  /** The goods to apply for if the user cancels the dialog. */
  otherwise?: ApplicationItem[]
  toast?: string
}

const MUCH_HOMEWORK_OWED = 4314
const OWED_TEXT = '检测到该账号作业完成率低于50%免费领样被拒概率较高，建议成本价购样或提高作业完成率~'

const atCost = { confirmText: '成本购样', cancelText: '继续领样' }
const known = { confirmText: '我知道了', showCancel: false }
const dialogs: Record<number, ModalOptions> = {
  4361: { confirmText: '我知道了', cancelText: '成本购样' },
  4363: { confirmText: '我知道了', cancelText: '成本购样' },
  [MUCH_HOMEWORK_OWED]: atCost,
  ...Object.fromEntries([4353, 4355, 4360, 4364, 4365, 4366, 4378].map(code => [code, known])),
}
/** These codes leave the goods to apply for unchanged. */
const withoutItems = [4361, 4363]
const toasts = [5252, 5253]

/** Without a share the ids are empty, but the back end wants 0. */
const itemOf = ({ activity_goods_id, share_id, channel }: AskedGoods): ApplicationItem => ({ activity_goods_id, share_id: share_id || 0, channel: channel || 0 })
const firstOf = (goods: readonly AskedGoods[]): ApplicationItem[] =>
  goods.slice(0, 1).map(itemOf)

/** What the page does after the check of an account. */
export function verdictOf(answer: V2Envelope<Answer['data']>, goods: readonly AskedGoods[], isBatch: boolean): Verdict {
  const { code, data = {} } = answer
  const msg = wordsForUsers(answer.msg)
  if (isAccepted(answer)) {
    const refused = data.data ?? {}
    const items = goods.filter(({ activity_goods_id }) => !(activity_goods_id in refused)).map(itemOf)
    return isBatch && data.code === MUCH_HOMEWORK_OWED
      ? { items, dialog: { title: '提示', content: wordsForUsers(data.msg) || OWED_TEXT, ...atCost }, otherwise: goods.map(itemOf) }
      : { items }
  }
  if (toasts.includes(code))
    return { items: firstOf(goods), toast: msg }
  const dialog = dialogs[code]
  return dialog
    ? { items: withoutItems.includes(code) ? undefined : firstOf(goods), dialog: { title: '提示', content: msg || (code === MUCH_HOMEWORK_OWED ? OWED_TEXT : '该账号领样受限'), ...dialog } }
    : { toast: msg || '账号校验失败，请重新选择' }
}
