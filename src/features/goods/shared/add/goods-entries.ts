import type { SelectionGoods } from '@/trade/goods/selection'
import type { ShowcaseAddRequest } from '@/trade/showcases/showcase'
import { storage } from '@/phone/storage'

/** A product to add to showcases, and where the user found it. */
export interface GoodsEntry {
  activity_goods_id: string
  share_id: string | number
  channel: string | number
  /** For example the topic's id. */
  subject_id: string | number
  /** The user who shared it. */
  push_admin_id: string | number
}

/**
 * Describes a product for the sheet that adds it: "goods+share+channel+subject+sharer". The last parts may be missing.
 * Missing parts aren't filled here, because an unknown share and a share of "0" are sent as different values.
 */
export const entryText = (id: string | number, ...origin: (string | number)[]): string => [id, ...origin].join('+')

/** The `entryText` of a product that is added together with others. */
export const batchShowcaseGoodsId = ({ activity_goods_id, share_id, channel, product_focus_id }: SelectionGoods): string =>
  entryText(activity_goods_id, share_id || 0, channel || 0, product_focus_id || 0)

/** Reads an `entryText`; missing parts become 0. */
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

/** One item for each product and account. */
export const itemsOf = (goods: readonly GoodsEntry[], accounts: readonly { site_info_id: number }[]): ShowcaseAddRequest['item'] => goods
  .filter(({ activity_goods_id }) => activity_goods_id && activity_goods_id !== 'undefined')
  .flatMap(({ activity_goods_id, ...extra }) => accounts.map(({ site_info_id }) => ({ activity_goods_id, site_info_id, extra })))
