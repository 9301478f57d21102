import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'

/** The company sees who looked at its profile. */
export const recordVisit = (payload: { companyId: string, rankType: string | number }) =>
  requestV2({ url: '/zevo/api/applet/rank/visitor_record', method: 'POST', payload })

const recommended = patchOf({
  company_id: key,
  image: text,
  name: text,
  /** What it shows of itself. */
  site_is_show: number,
  burst_is_show: number,
  city: key,
  cat_list: listOf(record({ text })),
  rank_num: number,
  visit_num: number,
})
export type RecommendedCompanyRow = Read<typeof recommended>
/** `is_show`: the viewer's own profile is complete. */
export const getRecommendedCompanies = () =>
  requestV2({ url: '/zevo/api/v1/personal/get_recommend_company', read: record({ data: listOf(recommended), is_show: flag }) })

export const getCompanyPhotos = (company_id: string) => requestV3({
  url: '/api/user/v1/company_charm/look',
  method: 'POST',
  payload: { company_id },
  read: record({ list: listOf(record({ id: key, img: text })) }),
  ignoreDefaultErrorToast: true,
})

// --- Its contact ------------------------------------------------------------------------------

export enum ContactType { WECHAT = 1, PHONE = 2 }
export interface ContactQuestion { companyId: string, rankType: string, contactType: ContactType }

const contact = { other_wechat: text, other_phone: text }
const introduce = record({ id: key, introduce: text })
/** What the viewer says of themselves. */
export type ContactIntroduce = Read<typeof introduce>

/** The whole answer: 1000 brings the contact, 2000 the introductions to choose from, 5174 asks for an own profile first. */
export const checkContact = (payload: ContactQuestion) => requestV2({
  url: '/zevo/api/applet/rank/check_num',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: patchOf({ ...contact, info: listOf(introduce), /** Contacts that the viewer got today. */ num: number }),
})

/** The whole answer; 4104: too few coins. */
export const unlockContact = (payload: ContactQuestion & { introduceId: string | number, introduce: string }) =>
  requestV2({ url: '/zevo/api/applet/rank/contact_other', method: 'POST', payload, ignoreDefaultErrorToast: true, read: patchOf(contact) })
