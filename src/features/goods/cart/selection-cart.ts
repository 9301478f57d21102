import { appEvents } from '@/core/events'
import { flag, listOf, number, record } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { selectionGoods } from '@/trade/goods/selection'

/** The cart for Douyin: goods that the user may want to sell. */

declare module '@/core/events' {
  interface AppEvents {
    /** Goods, by their `activity_goods_id`, enter or leave the cart. */
    'douyin-share-recommendation-zevoCar-change': { isAdded: boolean, ids: string[] }
  }
}
const tell = (isAdded: boolean, id: string) => appEvents.emit('douyin-share-recommendation-zevoCar-change', { isAdded, ids: [id] })

export const listZevoCar = (payload: { page: number, paginate: number }) => requestV2({
  url: '/zevo/v2/promotion_cart/list',
  payload: { ...payload, page_method: 2 },
  read: record({ list: listOf(selectionGoods), total: number }),
})

/** Screens are told before the back end answers: a refusal has to be told to them, too. */
const takeBack = <T>(request: Promise<T>, untell: () => unknown): Promise<T> => request.catch((failure: unknown) => {
  untell()
  throw failure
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
  return takeBack(requestV2({ url: '/zevo/v2/promotion_cart/add', method: 'POST', payload }), () => tell(false, payload.id))
}

/** Removes one product, or cart entries by their ids, joined with commas; for entries the caller tells the other screens. */
export function removeFromZevoCar(payload: { activity_goods_id: string } | { id: string }) {
  const id = 'activity_goods_id' in payload ? payload.activity_goods_id : undefined
  if (id)
    tell(false, id)
  return takeBack(requestV2({ url: '/zevo/v2/promotion_cart/remove', method: 'POST', payload }), () => id && tell(true, id))
}

export const isInZevoCar = (payload: { activity_goods_id: string, product_id: string | number }) =>
  requestV2({ url: '/zevo/v2/promotion_cart/exist', payload, read: flag })
