/*
 * Brings the carts of Douyin and Kuaishou to one row type and one set of operations, so a caller
 * can handle either through its entry in `platforms`. Answers are read field by field, then mapped
 * to rows that keep the record they came from. Removing rows waits for the back end and then emits
 * an event for other screens. The last two functions read and store which platform's cart was
 * viewed last.
 */
import type { Read } from '@/core/requests/answer'
import type { KuaishouPromotionGoods } from '@/trade/goods/kuaishou-goods'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { appEvents } from '@/core/events'
import { formatIndistinctNumber } from '@/core/figures/numbers'
import { key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'
import { ksCommission } from '@/features/goods/kuaishou/kuaishou-goods'
import { requirementsOf } from '@/features/goods/samples/requirements'
import { buildQuery } from '@/runtime/query'
import { adCommissionRateText, toFiniteNumber, trimRateText } from '@/trade/goods/goods-record'
import { getKsCartTotal, kuaishouGoods, removeKsCartGoods } from '@/trade/goods/kuaishou-goods'
import { PlatformId } from '@/trade/platforms/platforms'
import douyin from '@/ui/icons/douyin.svg'
import kuaishou from '@/ui/icons/kuaishou.svg'
import { listZevoCar, removeFromZevoCar } from './selection-cart'

/** A product in the selection cart; each platform has its own cart. */
export interface CartRow {
  /** The id of the cart entry, not of the product. */
  id: string | number
  title: string
  cover: string
  /** In cents, like `commission`. */
  price: number
  commission: number
  /** In percent, like `adRate`, which may be empty. */
  rate: string
  adRate: string
  coins: number
  /** Sales of thirty days. */
  sales: string
  /** The product can't be sold any more. */
  isGone: boolean
  /** The merchant's conditions for a sample; undefined when there are no samples. */
  requirements?: string[]
  /** The product's page. */
  link: string
  /**
   * A row carries just one of these two, the record it was built from. Removal from Douyin's cart
   * needs it, because the row's own id names the cart entry and not the product.
   */
  douyin?: DouyinCartGoods
  kuaishou?: KuaishouPromotionGoods
}

export interface CartPlatform {
  id: PlatformId
  name: string
  icon: string
  /** Label of the button that adds the ticked goods. */
  shelf: string
  /** Merchants of this platform give samples. */
  hasSamples: boolean
  /**
   * Douyin pages by number and answers with a total; Kuaishou pages by cursor and answers with
   * `next_cursor`. Each ignores the other's argument, so a caller has to pass both.
   */
  list: (page: number, cursor: string) => Promise<PageAnswer<CartRow>>
  count: () => Promise<number>
  countGone: () => Promise<number>
  remove: (rows: readonly CartRow[]) => Promise<unknown>
  removeGone: () => Promise<unknown>
}

// --- Douyin -----------------------------------------------------------------------------------

const GONE = 2
const cartFields = patchOf({ id: text, douyin_status: number, status: number })
/**
 * The cart's own fields are spread last, so their readings replace fields of the same name.
 */
const douyinGoods = (goods: Awaited<ReturnType<typeof listZevoCar>>['list'][number]) => ({ ...goods, ...cartFields(goods) })
/** `status` 1: samples may be asked for. */
export type DouyinCartGoods = ReturnType<typeof douyinGoods>

function douyinRow(goods: DouyinCartGoods): CartRow {
  // A gone product gets no requirements even if it is marked for samples, so `requirements` also
  // tells whether samples are on offer.
  const isGone = goods.douyin_status === GONE
  return {
    id: goods.id ?? '',
    title: goods.title ?? '',
    cover: goods.cover ?? '',
    price: goods.price ?? 0,
    commission: toFiniteNumber(goods.commission_amount),
    rate: trimRateText(goods.commission_rate_all),
    adRate: adCommissionRateText(goods),
    coins: toFiniteNumber(goods.estimate_rebate),
    sales: goods.order_num_30d_format ?? '0',
    isGone,
    requirements: goods.is_sample && !isGone ? requirementsOf(goods) : undefined,
    link: `/subpackages/packageForRank/selection-detail/main?${buildQuery({ activity_goods_id: goods.activity_goods_id, share_id: goods.share_id || 0, channel: goods.channel || 0 })}`,
    douyin: goods,
  }
}

// --- Kuaishou ---------------------------------------------------------------------------------

const cartPath = '/api/kuaishou_product_channel/v1/cart'
const soldGoods = patchOf({ is_best: number, sold_count_30d: number })
/**
 * A missing card is read as an empty object, so the entry still becomes a row, with empty texts
 * and zeros, and can be removed by its id.
 */
const kuaishouEntry = record({ id: key, card: (value: unknown = {}) => ({ ...kuaishouGoods(value), ...soldGoods(value) }) })

/**
 * `commission_rate` comes in hundredths of a percent, so 2500 becomes 25. `requirements` is not
 * set, as this platform has no samples.
 */
const kuaishouRow = ({ id, card }: Read<typeof kuaishouEntry>): CartRow => ({
  id,
  title: card.title ?? '',
  cover: card.cover ?? '',
  price: card.price ?? 0,
  commission: ksCommission(card),
  rate: trimRateText((card.commission_rate ?? 0) / 100),
  adRate: '',
  coins: 0,
  sales: formatIndistinctNumber(card.sold_count_30d),
  isGone: card.is_best === GONE,
  link: `/subpackages/packageForKsZevo/zevo-goods-detail/main?${buildQuery({ activity_id: card.activity_id, product_id: card.product_id, pre_activity_id: card.pre_activity_id })}`,
  kuaishou: card,
})

// --- Both -------------------------------------------------------------------------------------

const idsOf = (rows: readonly CartRow[]) => rows.map(({ id }) => id)

export const platforms: CartPlatform[] = [
  {
    id: PlatformId.DOUYIN,
    name: '抖音',
    icon: douyin,
    shelf: '添加橱窗',
    hasSamples: true,
    async list(page) {
      const { list, total } = await listZevoCar({ page, paginate: 10 })
      return { list: list.map(goods => douyinRow(douyinGoods(goods))), total }
    },
    // Asks for a page of a single product, because only the total matters.
    count: async () => (await listZevoCar({ page: 1, paginate: 1 })).total,
    countGone: async () => (await requestV2({ url: '/zevo/v2/promotion_cart/invalid_count', method: 'POST', read: record({ count: number }) })).count,
    // `removeFromZevoCar` tells no one when it is given entry ids, so the event is emitted here.
    // It comes after the await: if the back end refuses, the error reaches the caller and other
    // screens hear nothing.
    async remove(rows) {
      await removeFromZevoCar({ id: idsOf(rows).join(',') })
      // Listeners know goods by `activity_goods_id`, not by cart entry. Rows without one are
      // dropped from the event but are still removed.
      const ids = rows.flatMap(({ douyin }) => douyin?.activity_goods_id ?? [])
      appEvents.emit('douyin-share-recommendation-zevoCar-change', { isAdded: false, ids })
    },
    removeGone: () => requestV2({ url: '/zevo/v2/promotion_cart/remove_invalid', method: 'POST' }),
  },
  {
    id: PlatformId.KUAISHOU,
    name: '快手',
    icon: kuaishou,
    shelf: '添加货架',
    hasSamples: false,
    async list(_page, cursor) {
      const { list, next_cursor } = await requestV3({ url: `${cartPath}/list`, payload: { cursor }, read: record({ list: listOf(kuaishouEntry), next_cursor: text }) })
      return { list: list.map(kuaishouRow), next_cursor }
    },
    count: async () => (await getKsCartTotal()).total,
    countGone: async () => (await getKsCartTotal({ invalid: 1 })).total,
    // The request takes the ids as they came, while the event carries them as texts, so listeners
    // have to compare texts. As with Douyin, a failed request emits nothing.
    async remove(rows) {
      await removeKsCartGoods({ id: idsOf(rows) })
      appEvents.emit('kuaishou-cart-removal', idsOf(rows).map(String))
    },
    removeGone: () => requestV3({ url: `${cartPath}/remove_invalid`, method: 'POST' }),
  },
]

/** The platform of the cart viewed last. */
export const getCartPlatform = async (): Promise<number> =>
  (await requestV2({ url: '/zevo/api/v1/get_default_platform', read: record({ cart: number }) })).cart
/**
 * The type `cart` matches the field that `getCartPlatform` reads back.
 */
export const saveCartPlatform = (platform: PlatformId) =>
  requestV2({ url: '/zevo/api/v1/set_default_platform', method: 'POST', payload: { platform, type: 'cart' } })
