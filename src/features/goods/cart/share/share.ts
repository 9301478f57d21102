import type { Read } from '@/core/requests/answer'
import type { Query } from '@/runtime/types'
import { flag, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2 } from '@/core/requests/request'
import { decodeText } from '@/runtime/query'
import { selectionGoods } from '@/trade/goods/selection'

/** Reads which share the page was opened with, from a link or a QR code. */
export function shareOf({ scene, share_id = '', channel = '', user_id = '' }: Query) {
  if (!scene)
    return { shareId: share_id, channel, userId: user_id }
  const [, shareId = '', , scannedChannel = '', userId = ''] = decodeText(scene).split(';')
  return { shareId, channel: scannedChannel, userId }
}

const shownFields = patchOf({
  sales: text,
  order_num_24h: number,
  /** Avatars of sellers who sold it. */
  talent: listOf(text),
  sales_threshold: number,
  is_cart: flag,
  rebate_status: number,
})
/** The back end leaves `is_valid` out when it is false. */
const validity = record({ is_valid: flag })
const sharedGoods = (value: unknown) => ({ ...selectionGoods(value), ...shownFields(value), ...validity(value) })
export type SharedGoods = Read<typeof sharedGoods>

export const listSharedGoods = (payload: { share_id: string, channel: string, page: number }) => askV2({
  url: '/zevo/v3/product_share/product_list',
  payload: { ...payload, paginate: 10, page_method: 2 },
  // `type` is the kind of share.
  read: record({ list: listOf(sharedGoods), type: number }),
})

/** The back end's number for the place from which goods were added, by the kind of share. */
export const showcasePosition = (type = 0): number => ({ 1: 36, 2: 12 })[type] ?? 4

/** 45 → "50-", 260 → "200+", 3400 → "3k+", 15600 → "1.6w+". */
export function roughCount(count: number | string = 0): string {
  const read = Number(count)
  if (Number.isNaN(read))
    return String(count)
  if (read >= 10_000)
    return `${(read / 10_000).toFixed(1)}w+`
  if (read >= 1000)
    return `${Math.floor(read / 1000)}k+`
  if (read >= 100)
    return `${Math.floor(read / 100)}00+`
  return read >= 50 ? '50+' : '50-'
}
