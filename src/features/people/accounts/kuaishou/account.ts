/*
 * Reads a single Kuaishou account and has its information brought up to date, both through the
 * same service, and describes the values by which the accounts are filtered.
 */
import { number, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { labelsOfAccount } from '../labels'

export interface KuaishouFilters {
  /** Empty: all; 1 authorised, 2 no longer. */
  expires_in: string
  /** -1: all. */
  user_id: string | number
  label: string | number
}

/**
 * Fields of a patch may be missing, so whoever uses the answer must allow for undefined.
 */
const detail = patchOf({
  id: text,
  kuaishou_nickname: text,
  kuaishou_uid: text,
  avatar_url: text,
  follower_count: number,
  /** 1: all is well. */
  auth_status: number,
  auth_status_msg: text,
  user_id: number,
  user_name: text,
  remark: text,
  label: labelsOfAccount,
})

const service = '/api/kuaishou_account/v1/account'

export const getKuaishouAccount = (id: string) => requestV3({ url: `${service}/detail`, payload: { id }, read: detail })
/**
 * The endpoint takes a list, so the one id is wrapped. No reader is given for the answer: new
 * values have to be fetched with getKuaishouAccount.
 */
export const refreshKuaishouInfo = (id: string) =>
  requestV3({ url: `${service}/update_account_info`, method: 'POST', payload: { ids: [id] } })
