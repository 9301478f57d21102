/*
 * Serves the list of recommended goods and the requests about the accounts whose showcases take
 * them. The list runs through isAsked, a sort by one of the values, goodsRecord and call.page. The
 * showcase handlers match accounts by site id or uid and tell which are linked, how full their
 * showcases are and where a higher commission is to be had.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { flag, id, int, int64, listOf, text } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { showcaseNow, upgradableOf } from '../../world/showcases'
import { accountsOf, isValid } from '../people/accounts'
import { goodsFilter } from './goods'
import { palletOf } from './pallets'

// --- Recommended goods ------------------------------------------------------------------------

/** The values by which lists of goods can be sorted. */
export const values: Record<string, (product: Goods) => number> = {
  // The last six characters of the id, read as a number, decide which product counts as newer.
  published_at: product => Number(product.id.slice(-6)),
  order_num_2h: product => goodsRecord(product).order_num_1d,
  order_num_24h: product => goodsRecord(product).order_num_1d,
  order_num_7d: product => goodsRecord(product).order_num_7d,
  commission_rate: product => product.bestRate,
  // Left undivided, since only the order counts.
  commission_amount: product => product.price * product.bestRate,
  price: product => product.price,
  estimate_rebate: product => product.coins,
}
const tags = ['has_sxt', 'has_douin_goods_tag', 'is_sample', 'has_material_tag'] as const

/**
 * Reads the pallet and the words once and returns the test for each product. The user is optional
 * because the list is open to guests.
 */
function isAsked(call: Pick<Call, 'text' | 'number' | 'world'> & { user?: Call['user'] }): (product: Goods) => boolean {
  const { text, number } = call
  const pallet = palletOf(call, number('pallet_id'))
  const words = text('q')
  // A minimum counts only above 0, a maximum only when given and not negative, so a maximum of 0
  // is a real limit. With price_min 10 and price_max 20, a price of 1500 is tested as 15 and
  // stays, while 2500 is tested as 25 and goes.
  const within = (name: string, value: number) =>
    !(number(`${name}_min`) > 0 && value < number(`${name}_min`)) && !(text(`${name}_max`) && number(`${name}_max`) >= 0 && value > number(`${name}_max`))
  return (product) => {
    const record = goodsRecord(product)
    // Without a pallet or words these two tests let everything through. Words match when the title
    // holds them or when they hold the product's id, as a pasted link can.
    return (pallet?.has(product) ?? true)
      && (!words || product.title.includes(words) || words.includes(product.id))
      && within('price', product.price / 100)
      && within('commission_rate', product.bestRate / 100)
      && within('commission_amount', record.commission_amount / 100)
      && (!number('rebate_product_type') || product.coins > 0)
      && tags.every(tag => !number(tag) || record[tag])
      && record.order_num_7d >= number('sales_7d_count')
  }
}

export default {
  'GET /zevo/v2/activity_promotion/home_collection': takes({ ...goodsFilter, order_num_format_short: 1, pallet_id: int, is_cursor: [0, 1], 'cursor?': text, 'paginate?': int, 'page?': int, 'next_page?': flag, 'by?': ['asc', 'desc'], 'label_type?': int, 'platform_mission_id?': id }, open((call) => {
    const valueOf = values[call.text('order_key')] ?? values.published_at!
    const direction = call.text('order_value') === 'asc' ? 1 : -1
    // filter makes a new array, so sort leaves the shared goods in their order. The page's
    // next_cursor goes out under the name cursor.
    const { next_cursor: cursor, ...page } = call.page(goods.filter(isAsked(call)).sort((a, b) => (valueOf(a) - valueOf(b)) * direction).map(goodsRecord))
    return { ...page, cursor }
  })),

  // --- Into showcases -------------------------------------------------------------------------

  'POST /api/douyin_account/v1/account/all': takes({ 'authorization_status?': 1, account_type: [0, 1], 'site_info_id?': listOf(id) }, (call) => {
    // Ids are compared as texts, the form in which they are asked for. With no ids asked, the
    // answer is the caller's valid accounts instead.
    const linked = new Set(call.world.accounts.map(({ id }) => String(id)))
    const asked = call.list('site_info_id')
    return { list: asked.length
      // An unknown account is answered as a deleted one, because the caller must have had it.
      ? asked.map(site_info_id => ({ site_info_id, company_id: call.user.company_id, is_delete: linked.has(site_info_id) ? 0 : 1 }))
      : accountsOf(call, 8).filter(isValid).map(({ id, uid }) => ({ site_info_id: id, author_id: uid, auth_status: 1 })) }
  }),
  'POST /api/store/v1/store/author_store_product_capacity': takes({ author_id: listOf(int64) }, (call) => {
    const asked = call.list('author_id')
    return { list: accountsOf(call, 8).filter(({ uid }) => asked.includes(uid)).map((account) => {
      // One account in six has a full showcase, though the demo world doesn't know the goods in it.
      const is_full = account.id % 6 === 2
      // Account 8 counts as full with 1000 goods, as 8 % 6 is 2; account 9 gets the true length of
      // its showcase.
      return { author_id: Number(account.uid), is_full, total_product_count: is_full ? 1000 : showcaseNow(call.world, account).length }
    }) }
  }),
  'POST /api/store/v1/store/get_selection_upgrade_opportunity': takes({ activity_goods_id: listOf(id), author_id: listOf(id) }, (call) => {
    const authors = call.list('author_id')
    const better = accountsOf(call, 8).filter(isValid).map(account => ({ account, products: upgradableOf(call.world, account) }))
    // Goods that are unknown, or that no valid account can upgrade, give an empty array and so
    // vanish from the list.
    return { list: call.list('activity_goods_id').flatMap((activity_goods_id) => {
      const product = goods.find(({ activityGoodsId }) => activityGoodsId === activity_goods_id)
      const having = better.filter(({ products }) => product && products.includes(product))
      if (!product || !having.length)
        return []
      // Prices are in hundredths and rates in ten-thousandths, so their product is already in
      // millionths: 5000 * (3000 - 2000) gives 5,000,000, which is 5 whole units.
      const gain = {
        known: true,
        has_higher_commission: true,
        display_amount_known: true,
        commission_diff_display_amount_micros: String(product.price * (product.bestRate - product.rate)),
      }
      return [{ activity_goods_id, ...gain, author_list: having.filter(({ account }) => authors.includes(account.uid)).map(({ account }) => ({
        ...gain,
        author_id: account.uid,
        site_info_id: String(account.id),
        upgrade_type: 'SELECTION_UPGRADE_TYPE_HIGHER_COMMISSION',
        display_quantity: 1,
      })) }]
    }) }
  }),
} satisfies Answers
