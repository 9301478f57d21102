import { flag, listOf, number, record } from '../answer'
import { appEvents } from '../events'
import { requestV2 } from '../request'
import { selectionGoods } from './selection'

/** The cart for Douyin: goods that the user may want to sell. */

declare module '../events' {
  interface AppEvents {
    /** These goods (`activity_goods_id`) come into the cart, or leave it. */
    'douyin-share-recommendation-zevoCar-change': { isAdded: boolean, ids: string[] }
  }
}
const tell = (isAdded: boolean, id: string) => appEvents.emit('douyin-share-recommendation-zevoCar-change', { isAdded, ids: [id] })

export const listZevoCar = (payload: { page: number, paginate: number }) => requestV2({
  url: '/zevo/v2/promotion_cart/list',
  payload: { ...payload, page_method: 2 },
  read: record({ list: listOf(selectionGoods), total: number }),
})

interface CartEntry {
  /** The `activity_goods_id`. */
  id: string
  share_id?: string | number
  channel?: string | number
  product_focus_id?: string | number
}
export function addToZevoCar(payload: CartEntry) {
  tell(true, payload.id)
  return requestV2({ url: '/zevo/v2/promotion_cart/add', method: 'POST', payload })
}

/** One product, or rows of the cart by their ids, with commas between them; then the caller tells the others. */
export function removeFromZevoCar(payload: { activity_goods_id: string } | { id: string }) {
  if ('activity_goods_id' in payload)
    tell(false, payload.activity_goods_id)
  return requestV2({ url: '/zevo/v2/promotion_cart/remove', method: 'POST', payload })
}

export const isInZevoCar = (payload: { activity_goods_id: string, product_id: string | number }) =>
  requestV2({ url: '/zevo/v2/promotion_cart/exist', payload, read: flag })
