import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'

/** A company's profile in the talent rankings. A refused request rejects with the answer; the caller shows its text. */
const post = (name: string, payload: object = {}) => ({ url: `/zevo/api/applet/personal/${name}`, method: 'POST', payload } as const)

const rankConfig = patchOf({
  name: text,
  self_desc: text,
  /** Region codes. */
  area: patchOf({ province: key, city: key }),
  show_rank: flag,
})
export type RankConfig = Read<typeof rankConfig>
export const getPersonalRankConfig = () => askV2({ ...post('get_rank_config', { from: '2' }), read: rankConfig })

export const updatePersonalRankConfig = (payload: { updateField: string, updateContent: string | number }) =>
  askV2(post('update_rank_config', payload))

const contactInfo = patchOf({ other_phone: text, other_wechat: text })
export type ContactInfo = Read<typeof contactInfo>
export const getContactInfo = () => askV2({ ...post('get_contact_info'), read: contactInfo })

declare module '@/core/events' {
  interface AppEvents {
    /** The user has changed these texts of their company. */
    companyTextChanged: Partial<RankConfig & ContactInfo>
  }
}

/** Both values are region codes. */
export const saveProvinceCity = (payload: { province: string, city: string }) => askV2(post('addProvinceCity', payload))

/** Best-selling goods. */
const burstGoods = patchOf({
  goods_id: text,
  img: text,
  compress_image: text,
  platform_type: number,
  platform_type_text: text,
  title: text,
  shopname: text,
  price: text,
  all_count_format: text,
  pay_amount_format: text,
  good_url: text,
  is_burst: flag,
})
export type BurstGoodsRow = Read<typeof burstGoods>

const excellentSite = patchOf({ id: key, company_id: key, avatar_url: text, nick_name: text, level: number, follower_count: text, is_show: flag })

/** `isShow` 1 also returns entries that the company has hidden. */
interface ShownQuery { companyId: number, isShow: 0 | 1, page: number, pagesize: number }

export const getPersonalBurstGoods = (query: ShownQuery) =>
  askV2({ ...post('get_burst_goods', query), read: record({ data: listOf(burstGoods), total: number, current_page: number, next_page: flag }) })

/** The company's Douyin accounts. */
export const getPersonalExcellentSite = (query: ShownQuery) =>
  askV2({ ...post('get_excellent_site', query), read: record({ data: listOf(excellentSite), total: number, current_page: number, next_page: flag }) })

/** Photos of the company, all on one page. */
export const getCompanyCharmList = () => requestV3({
  url: '/api/user/v1/company_charm/list',
  payload: { page_size: 15 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ id: key, img: text, sort: number })) }),
})

const expertProfile = patchOf({
  image: text,
  agency_name: text,
  /** Region codes. */
  province: text,
  city: text,
  identity_desc: text,
  /** The categories that the company sells. */
  cat_list: listOf(record({ id: key, text })),
  /** Only for companies in a ranking; `rank_type` is a label. */
  rank_count_info: patchOf({ company_id: number, rank_type: text, count: number }),
  burst_count: number,
  stay_days: text,
  effect: number,
  new_visitor_count: number,
  is_self: flag,
  other_phone: text,
  button_name: text,
  /** The present user's group and its leader. */
  group_data: patchOf({ group_name: text, user_up_name: text }),
})
/** A company's public profile. */
export type ExpertProfile = Read<typeof expertProfile>

/** `rankType`: the ranking from which the user came. */
export const lookUserInfo = (payload: { companyId: string | number, rankType?: string | number }) =>
  requestV2({ url: '/zevo/api/v1/rank/look_user_info', method: 'POST', payload, read: expertProfile })
