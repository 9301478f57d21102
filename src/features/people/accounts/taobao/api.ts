/*
 * Requests to the back end about Taobao union accounts and their promotion positions. Answers that
 * matter to callers pass through a reader, which gives them their type. Accounts take one step
 * more: they are read as sent, then turned into TaobaoUnionAccount, with the days left reckoned
 * from the moment of reading.
 */
import type { Reader } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const accounts = '/api/taobao_talent_saas/v1/account'
const adzones = '/api/taobao_talent_saas/v1/adzone'
/**
 * In seconds, like `expires_at`; hence Date.now() is divided by 1000 before the two are compared.
 */
const DAY = 86_400

const sentAccount = record({ id: number, alimama_username: text, expire_status: number, expires_at: number })

export interface TaobaoUnionAccount {
  id: number
  alimama_username: string
  /** The authorisation has ended. */
  isExpired: boolean
  /** Days until the authorisation ends, to one decimal. */
  daysLeft: number
}

const unionAccount: Reader<TaobaoUnionAccount> = (value) => {
  const { id, alimama_username, expire_status, expires_at } = sentAccount(value)
  // Expiry follows the back end's status and not the time, so the two fields are independent. With
  // 129,600 seconds to go, daysLeft is 1.5; a day after the end it is -1.
  return {
    id,
    alimama_username,
    isExpired: expire_status !== 1,
    // "+ 0" turns "-0" into "0".
    daysLeft: Math.round((expires_at - Date.now() / 1000) / DAY * 10) / 10 + 0,
  }
}

export const listTaobaoUnionAccounts = async (query: object = {}): Promise<TaobaoUnionAccount[]> =>
  (await requestV3({ url: `${accounts}/list`, payload: query, read: record({ list: listOf(unionAccount) }) })).list

export const countTaobaoAuthExceptions = async (): Promise<number> =>
  (await requestV3({ url: `${accounts}/exception_list`, read: record({ list: listOf(record({ id: number })) }) })).list.length

export const deleteTaobaoUnionAccount = (id: number) =>
  requestV3({ url: `${accounts}/delete`, method: 'POST', payload: { id } })

/** Where a union account is linked; `aid` names the one to renew. */
export const getTaobaoAuthUrl = async (aid?: number): Promise<string> =>
  (await requestV3({ url: `${accounts}/auth_url`, payload: { view: 'wap', ...aid && { aid: String(aid) } }, read: record({ url: text }) })).url

/** A promotion position, by which Taobao counts orders. */
const adzone = record({
  adzone_id: number,
  adzone_name: text,
  account_name: text,
  alimama_username: text,
  user_id: number,
  operator_nickname: text,
})
interface AdzoneQuery {
  page: number
  /** The ids of the operators. */
  owner_ids?: number[]
  keywords?: string
  alimama_id?: number
}

/**
 * Pages hold ten positions; AdzoneQuery offers no field to change that.
 */
export const listTaobaoAdzones = (query: AdzoneQuery) => requestV3({
  url: `${adzones}/list`,
  method: 'POST',
  payload: { page_size: 10, ...query },
  read: record({ list: listOf(adzone), total: number }),
})
