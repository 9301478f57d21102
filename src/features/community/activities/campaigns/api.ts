import type { Read } from '@/core/requests/answer'
import { LoginTokenStore } from '@/core/login/login-token'
import { fields, flag, key, listOf, number, orNone, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'
import { selectionGoods } from '@/trade/goods/selection'
import { campaignApplication, campaignDetail, listedCampaign } from './records'

export interface CampaignQuery {
  /** One of them is 1. */
  is_standard_bid: 0 | 1
  is_standard_order_bid: 0 | 1
  is_low_bid: 0 | 1
  status?: number
  is_sample?: 1
  category_id?: number
  can_apply?: 1
}
export const getCampaignList = (query: CampaignQuery, page: number) => requestV2({
  url: '/zevo/v1/campaign/list',
  payload: { ...query, page, paginate: 10, page_method: 1, ...!LoginTokenStore.getLoginStatus() && { isTokenNotRequired: true } },
  read: record({ list: listOf(listedCampaign), has_more: flag }),
})

/** Rejects with the whole answer. Code 5606 means that the campaign was withdrawn. */
export const getCampaignDetail = (campaign_id: string) => requestV2({ url: '/zevo/v1/campaign/detail', payload: { campaign_id }, read: campaignDetail })

const account = patchOf({
  author_id: key,
  site_info_id: number,
  /** 1 can take part, 2 takes part already, 3 meets no condition, 98 limited, 99 not authorised. */
  status: number,
  nick_name: text,
  avatar_url: text,
  level: number,
  follower_count: number,
})
export type CampaignDouyinAccount = Read<typeof account>
export const getCampaignDouyinAccounts = (payload: { campaign_id: string, keywords: string }) =>
  requestV2({ url: '/zevo/v1/campaign/douyin_account', payload, read: listOf(account) })

/** `push_admin_id` is the person who invited the user. The answer counts the accounts that were accepted (`ok`) and refused (`field`). */
export const submitCampaignApplications = (payload: { campaign_id: string, author_ids: (string | number)[], push_admin_id: string }) =>
  askV2({ url: '/zevo/v1/campaign/applications/submit', method: 'POST', payload, read: record({ ok: number, field: number }) })

export const getCampaignApplications = (application_status: number, page: number) =>
  requestV2({ url: '/zevo/v1/campaign/applications/list', payload: { application_status, page }, read: record({ list: listOf(campaignApplication), has_more: flag }) })

// --- Goods that the operator recommends -------------------------------------------------------

export const getPalletBanner = () =>
  requestV3({ url: '/api/douyin_product/v1/pallet/get_pallet_banner', payload: { id: 1 }, read: record({ mobile_banner: text }) })

const palletExtras = patchOf({
  show_price: number,
  order_trend: listOf(record({ date: text, order_num: number })),
  labels: listOf(text),
  reason: text,
  influencer: text,
  /** The ids of the product's campaign and of its material. */
  flow_support_id: orNone(key),
  free_content_id: orNone(key),
  sample_info: fields,
})
const palletGoods = (value: unknown) => ({ ...selectionGoods(value), ...palletExtras(value) })
export type PalletGoods = Read<typeof palletGoods>
/** All at once. */
export const listPalletProduct = async (key_word: string) =>
  (await requestV3({ url: '/api/douyin_product/v1/pallet/list_pallet_product', payload: { key_word }, read: record({ list: listOf(palletGoods) }) })).list
