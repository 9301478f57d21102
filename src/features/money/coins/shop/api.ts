/*
 * Requests for the coin shop: the goods list, the details of one item, and the exchange itself.
 * The item id runs through all three, and its type comes from the list reader. The detail readers
 * replace unusable content with an empty list or text, while a failed exchange is left to the
 * caller.
 */
import type { Read } from '@/core/requests/answer'
import type { ShoppingSortType, ShoppingType } from '@/trade/coins/points'
import { amount, flag, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const area = '/api/user_point/v1/shopping'

const coinShopGoods = record({
  id: key,
  title: text,
  image: text,
  /** Coins. */
  point: amount,
  inventory: number,
  redemption_count: number,
  has_detail: flag,
})
export type CoinShopGoods = Read<typeof coinShopGoods>

/**
 * Without `type`, `sort_type` or `point` the request carries no such condition; page and size are
 * required, as no default size is set here.
 */
interface GoodsQuery {
  page: number
  page_size: number
  type?: ShoppingType
  sort_type?: ShoppingSortType
  order_value?: 'asc'
  /** The highest price in coins. */
  point?: number
}
/**
 * The query comes after page_method, so its fields complete the payload.
 */
export const listCoinGoods = (query: GoodsQuery) =>
  requestV3({ url: `${area}/list`, payload: { page_method: 2, ...query }, read: record({ list: listOf(coinShopGoods) }) })

/** The back end may send something other than a list of addresses. */
const pictures = (value: unknown) => Array.isArray(value) ? value.filter(entry => typeof entry === 'string') : []
/**
 * The text has the same protection as the pictures: a value that is not a string becomes empty.
 */
export const getCoinGoodsDetail = (id: CoinShopGoods['id']) =>
  requestV3({ url: `${area}/detail`, payload: { id }, read: record({ detail_images: pictures, detail_text: value => typeof value === 'string' ? value : '' }) })

/** `exchange_status`: the state of the new exchange record. */
export const exchangeCoinGoods = (id: CoinShopGoods['id']) => requestV3({
  url: `${area}/exchange`,
  method: 'POST',
  payload: { id },
  ignoreDefaultErrorToast: true,
  read: optional(patchOf({ exchange_status: number })),
})
