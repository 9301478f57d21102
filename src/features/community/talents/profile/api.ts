import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'

/** Records the visit, because a company can see who has visited its profile. */
export const recordVisit = (payload: { companyId: string, rankType: string | number }) =>
  requestV2({ url: '/zevo/api/applet/rank/visitor_record', method: 'POST', payload })

const recommended = patchOf({
  company_id: key,
  image: text,
  name: text,
  /** Which parts of its profile the company shows. */
  site_is_show: number,
  burst_is_show: number,
  city: key,
  cat_list: listOf(record({ text })),
  rank_num: number,
  visit_num: number,
})
export type RecommendedCompanyRow = Read<typeof recommended>
/** `is_show` is true when the user's own profile is complete. */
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
/** A text with which the user introduces themselves to the company. */
export type ContactIntroduce = Read<typeof introduce>

/** Resolves with the whole answer. Code 1000 comes with the contact, 2000 with introductions to choose from; 5174 means that the user needs an own profile first. */
export const checkContact = (payload: ContactQuestion) => requestV2({
  url: '/zevo/api/applet/rank/check_num',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: patchOf({ ...contact, info: listOf(introduce), /** The number of contacts that the user has got today. */ num: number }),
})

/** Resolves with the whole answer. Code 4104 means that the user has too few coins. */
export const unlockContact = (payload: ContactQuestion & { introduceId: string | number, introduce: string }) =>
  requestV2({ url: '/zevo/api/applet/rank/contact_other', method: 'POST', payload, ignoreDefaultErrorToast: true, read: patchOf(contact) })
