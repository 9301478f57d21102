import type { Read } from '@/core/requests/answer'
import { LoginTokenStore } from '@/core/login/login-token'
import { key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Takeaway goods and activities of two delivery platforms, which users promote. Money comes in cents, times in Unix seconds. */
export enum Waimai { MEITUAN = 11, ELE = 12 }
export const url = (name: string) => `/api/local_service/v1/${name}`

// --- Cities -----------------------------------------------------------------------------------

const city = record({ city_id: key, name: text, alias: text })
export type WaimaiCity = Read<typeof city>
export const listCities = () => requestV3({ url: url('meituan_waimai/city_list'), read: record({ all: listOf(city), hot: listOf(city) }) })
export const listPastCities = async () => (await requestV3({ url: url('meituan_waimai/history_city_list'), read: record({ List: listOf(city) }) })).List

// --- Goods and activities ---------------------------------------------------------------------

const sku = patchOf({
  sku_view_id: text,
  name: text,
  brand_name: text,
  brand_logo_url: text,
  head_url: text,
  sell_price: number,
  original_price: number,
  /** The user's commission for a sale. */
  profit: number,
  sale_volume: text,
})
export type WaimaiSku = Read<typeof sku>

export interface GoodsQuery {
  city_id: string | number
  /** 1 recommended today, 2 selling now; the search has none. */
  sub_tab?: number
  order_key: string
  order_value: string
  min_price: number | ''
  max_price: number | ''
  q: string
}
/** Guests have an endpoint of their own. */
export const listMeituanSkus = async (query: GoodsQuery, cursor: string) => {
  const name = LoginTokenStore.getLoginStatus() ? 'sku_view_list' : 'guest_sku_view_list'
  const { List: list, next_cursor } = await requestV3({ url: url(`meituan_waimai/${name}`), payload: { ...query, cursor }, read: record({ List: listOf(sku), next_cursor: text }) })
  return { list, next_cursor }
}

const material = patchOf({ material_id: key, material_name: text, material_desc: text, list_pic: text, poster_tpl: text })
export type WaimaiMaterial = Read<typeof material> & { platform: Waimai }

const services = { [Waimai.MEITUAN]: 'meituan_waimai', [Waimai.ELE]: 'eleme_waimai' }
/** `position` 2 is the banner, which is the same for guests. */
export const listMaterials = async (platform: Waimai, query: { position?: 1 | 2, q?: string } = {}): Promise<WaimaiMaterial[]> => {
  const name = LoginTokenStore.getLoginStatus() && query.position !== 2 ? 'material_list_new' : 'material_list'
  const { List } = await requestV3({ url: url(`${services[platform]}/${name}`), payload: query, read: record({ List: listOf(material) }) })
  return List.map(one => ({ ...one, platform }))
}

// --- Links that earn --------------------------------------------------------------------------

interface MeituanPromotion {
  id: string
  /** 1 goods, 2 an activity. */
  promote_type: 1 | 2
  /** 2 a link to share, 4 the way to the coupon in the platform's mini-program. */
  link_type?: 2 | 4
  link_type_list?: number[]
}
export const promoteMeituan = (payload: MeituanPromotion) => requestV3({
  url: url('meituan_waimai/promote'),
  method: 'POST',
  payload,
  read: record({ result: text, list: listOf(record({ link_type: number, result: text })) }),
  ignoreDefaultErrorToast: true,
})
/** Gives a JSON text; empty when the activity can't be promoted. */
export const promoteEle = async (id: string | number) =>
  (await requestV3({ url: url('eleme_waimai/promote'), method: 'POST', payload: { id, promote_type: 2 }, read: record({ result: text }), ignoreDefaultErrorToast: true })).result

// --- Words that were searched for -------------------------------------------------------------

export const GOODS_SEARCH = { platform: 0, type: 1 } as const
export const CITY_SEARCH = { platform: 1, type: 2 } as const
export const ACTIVITY_SEARCH = { platform: 0, type: 3 } as const
type SearchKind = typeof GOODS_SEARCH | typeof CITY_SEARCH | typeof ACTIVITY_SEARCH

export const listWaimaiSearch = async (kind: SearchKind) => (await requestV3({ url: url('waimai/search_list'), payload: kind, read: record({ List: listOf(text) }) })).List
export const cleanWaimaiSearch = (kind: SearchKind) => requestV3({ url: url('waimai/clean_search'), method: 'POST', payload: kind })
export const addWaimaiSearch = (content: string, kind: SearchKind) => requestV3({ url: url('waimai/add_search'), method: 'POST', payload: { content, ...kind } })

// --- What the user's commission depends on ----------------------------------------------------

export const getWaimaiProfitRule = () =>
  requestV3({ url: url('waimai/profit_rule'), ignoreDefaultErrorToast: true, read: record({ valid_order_count_7d: number }) })
export const getWaimaiUserProfitRule = () =>
  requestV3({ url: url('waimai/user_profit_rule'), ignoreDefaultErrorToast: true, read: patchOf({ profit_rule_id: number, profit_time: number, order_count_7d: number }) })
