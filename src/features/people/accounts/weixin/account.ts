import type { Read } from '@/core/requests/answer'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { labelsOfAccount } from '../labels'

const account = record({
  id: number,
  /** The talent's id; a provisional one holds "TEMP_". */
  talent_appid: text,
  nickname: text,
  avatar: text,
  remark: text,
  /** 1: the back end may read the talent's orders. */
  auth_status: number,
  /** 1: goods may be put into the talent's showcase. */
  window_auth_status: number,
  carrying_goods_id: text,
  user_info: patchOf({ user_id: number, user_name: text }),
  label: labelsOfAccount,
})
export type WeixinTalentAccount = Read<typeof account>

export const isProvisional = ({ talent_appid }: WeixinTalentAccount): boolean => talent_appid.includes('TEMP_')

const service = '/api/weixin_talent_saas/v1/account'

interface TalentQuery {
  cursor: string
  page_size?: number
  word_q?: string
  auth_status?: number
  window_auth_status?: number
  user_id?: string | number
  label?: number
  account_company_id?: string
}

export const listWeixinTalents = (query: TalentQuery) => requestV3({
  url: `${service}/list`,
  method: 'POST',
  payload: { page_size: 10, page_method: 1, ...query },
  read: record({ list: listOf(account), next_cursor: text }),
})

/** Rejects when the account doesn't exist. */
export async function getWeixinTalent(account_company_id: string): Promise<WeixinTalentAccount> {
  // Without an id the back end would answer with the first of all accounts.
  const [found] = account_company_id ? (await listWeixinTalents({ cursor: '', page_size: 1, account_company_id })).list : []
  if (!found)
    throw new Error(`no account ${account_company_id}`)
  return found
}

export const deleteWeixinTalentAccounts = (ids: (string | number)[]) =>
  requestV3({ url: `${service}/delete`, method: 'POST', payload: { ids } })

export const refreshWeixinInfo = (id: number) =>
  requestV3({ url: `${service}/update_account_info`, method: 'POST', payload: { id } })

/** `time`: the first and the last moment, in ms. */
export const pullWeixinOrders = (account_company_id: number, time: [number, number]) => requestV3({
  url: '/api/weixin_talent_saas/v1/order/pull_historical_orders',
  method: 'POST',
  payload: { account_company_id, time },
})
