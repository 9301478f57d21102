/*
 * Asks the back end for linked accounts and for Weixin authorisations that expire. Rows read with
 * `patchOf` lack the fields that weren't sent, so callers must expect an account without a name or
 * id; `record` fills such gaps with 0 or an empty text.
 */
import { listOf, number, patchOf, record, text } from '../answer'
import { requestV2, requestV3 } from '../request'

export const listKuaishouAccounts = (payload: object) => requestV3({
  url: '/api/kuaishou_account/v1/account/list',
  method: 'POST',
  payload,
  read: record({ list: listOf(patchOf({ id: text, kuaishou_nickname: text })), total: number }),
})

/** The whole answer, refused or not. */
export const listJingxuanAccounts = (payload: { page: number, paginate: number, open_auth_status: number }) => requestV2({
  url: '/zevo/account/v1/jingxuan/account_list',
  payload: { is_koc_list: '1', ...payload },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(patchOf({ site_info_id: number, nick_name: text })), total: number }),
})

export const getWeixinAuthExpire = () => requestV3({
  url: '/api/weixin_talent_saas/v1/account/auth_expire',
  read: record({ total_num: number, expire_list: listOf(record({ expires_in: number, avatar: text, nickname: text })) }),
})
