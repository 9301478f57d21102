import type { SelectionGoods } from '@/trade/goods/selection'
import type { ShowcaseAddRequest } from '@/trade/showcases/showcase'
import { storage } from '@/phone/storage'

/** A product on its way into showcases, and who or what led to it. */
export interface GoodsEntry {
  activity_goods_id: string
  share_id: string | number
  channel: string | number
  /** For example the board's focus. */
  subject_id: string | number
  /** The user who shared it. */
  push_admin_id: string | number
}

/**
 * Names a product for the sheet that adds it: "goods+share+channel+subject+sharer", as much of it as the screen knows.
 * An unknown share and a share of "0" are sent as different values, so nothing is filled up here.
 */
export const entryText = (id: string | number, ...origin: (string | number)[]): string => [id, ...origin].join('+')

/** The key by which the add-to-showcase sheet knows one of several goods. */
export const batchShowcaseGoodsId = ({ activity_goods_id, share_id, channel, product_focus_id }: SelectionGoods): string =>
  entryText(activity_goods_id, share_id || 0, channel || 0, product_focus_id || 0)

/** Reads an `entryText`; what is missing at the end is 0. */
export function goodsEntry(joined: string): GoodsEntry {
  const [activity_goods_id = '', share_id, channel, subject_id, push_admin_id] = joined.split('+')
  return {
    activity_goods_id,
    share_id: share_id || 0,
    channel: channel || 0,
    subject_id: subject_id || 0,
    push_admin_id: push_admin_id || storage.get<string | number>('shareUserId') || 0,
  }
}

/** Each product into each account, product by product. */
export const itemsOf = (goods: readonly GoodsEntry[], accounts: readonly { site_info_id: number }[]): ShowcaseAddRequest['item'] => goods
  .filter(({ activity_goods_id }) => activity_goods_id && activity_goods_id !== 'undefined')
  .flatMap(({ activity_goods_id, ...extra }) => accounts.map(({ site_info_id }) => ({ activity_goods_id, site_info_id, extra })))
