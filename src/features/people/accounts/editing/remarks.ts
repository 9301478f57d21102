/*
 * Saves a remark through the endpoint of the account's platform; the three functions share one
 * signature, so a caller can take whichever fits the account.
 */
import { accepted, requestLegacy, requestV3 } from '@/core/requests/request'

/** Saves the company's remark about an account. */
export type RemarkEditing = (account: string | number, remark: string) => Promise<unknown>

/**
 * The id goes out as a number here: "12" becomes 12, and text that isn't numeric would become NaN.
 */
export const douyinRemark: RemarkEditing = (id, remark) =>
  accepted(requestLegacy({ url: '/applet/personal/edit_site_remark', method: 'POST', payload: { id: Number(id), remark } }))

/**
 * Number or text, the id is sent as it was given.
 */
export const kuaishouRemark: RemarkEditing = (id, remark) =>
  requestV3({ url: '/api/kuaishou_account/v1/account/update_remark', method: 'POST', payload: { id, remark } })

export const weixinRemark: RemarkEditing = (id, remark) =>
  requestV3({ url: '/api/weixin_talent_saas/v1/account/update_remark', method: 'POST', payload: { id, remark } })
