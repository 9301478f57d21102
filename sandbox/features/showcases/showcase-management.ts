/*
 * Answers the requests for managing the showcases of accounts: the filtered list and its totals,
 * removal, the white list, suggestions for cleaning, and copying one showcase to other accounts.
 * Most of them start from rowsOf, which turns accounts and their products into rows; wantedRows
 * narrows these by the request's filters. Changes to the white list and the kept high commission
 * happen directly, while removing and copying are handed over as tasks with an effect for each
 * item. No state is kept here; it is read and changed through the world's functions.
 */
import type { Answers, Call } from '../../answers'
import type { Row } from './showcase-goods'
import { refuse, takes } from '../../answers'
import { flag, id, int, listOf, text, words } from '../../takes'
import { ordersOf } from '../../world/sales'
import { REMOVE_ITEM, startShowcaseTask, tasksOf } from '../../world/showcase-tasks'
import {
  addToShowcase,
  endKeepHigh,
  isDirected,
  isKeptHigh,
  isReduced,
  isWhiteListed,
  rateOf,
  removeFromShowcase,
  setWhiteListed,
  showcaseNow,
  upgradableOf,
} from '../../world/showcases'
import { DAY } from '../../world/time'
import { accountsOf, isValid } from '../people/accounts'
import { authorOf, productOf, rowsOf, suggestionsOf } from './showcase-goods'

/**
 * The operation of a whole removal task; its items use REMOVE_ITEM. ADD serves for both the task
 * and its items.
 */
const REMOVE = 5
const ADD = 1

/** Returns a function that gives an account's sales of a product in the last 30 days. */
function recentSales(call: Call): (row: Row) => number {
  // The orders are counted once into a map, so looking up a row doesn't go through them again. An
  // order's account is matched with the id of the account, not with its uid.
  const sales = new Map<string, number>()
  for (const { account, goods, paidAt } of ordersOf(call)) {
    // This counts orders and not amounts; an order paid exactly 30 days ago or earlier is left
    // out.
    if (paidAt > Date.now() - 30 * DAY)
      sales.set(`${account} ${goods.id}`, (sales.get(`${account} ${goods.id}`) ?? 0) + 1)
  }
  return ({ account, product }) => sales.get(`${account.id} ${product.id}`) ?? 0
}

/** The list's filters by their names in the request. */
const traits: Record<string, (call: Call, row: Row) => boolean> = {
  // The list also uses this test for is_can_replace, so filter and flag agree.
  only_high_rate: ({ world }, { account, product }) => upgradableOf(world, account).includes(product),
  // This name and the next are two request names for the same test.
  only_will_low_rate: (_call, { product }) => product.isCutSoon,
  commission_reduce: (_call, { product }) => product.isCutSoon,
  only_reduced: (_call, { account, product }) => isReduced(account, product),
  only_keep_high_commission: ({ world }, { account, product }) => isKeptHigh(world, account, product),
}

/**
 * By default the flags set to true in the request choose the traits, and a row must have all of
 * them. A caller that passes its own names replaces those flags: an empty array applies none, yet
 * the title, order and direct filters still hold.
 */
function wantedRows(call: Call, wanted = Object.keys(traits).filter(name => call.text(name) === 'true')): Row[] {
  const sold = recentSales(call)
  // These have three states: an empty text doesn't filter, true keeps the rows that have the
  // property, and another value keeps those without it. With has_order_30d false, a row with 0
  // recent orders stays and one with 2 goes.
  const [hasOrders, isDirect] = [call.text('has_order_30d'), call.text('is_direct')]
  return rowsOf(call).filter(row => row.product.title.includes(call.text('query').trim())
    && (!hasOrders || (hasOrders === 'true') === (sold(row) > 0))
    && (!isDirect || (isDirect === 'true') === isDirected(row.account, row.product))
    && wanted.every(name => traits[name]!(call, row)))
}

/**
 * The empty array keeps the trait flags of the request from narrowing the white list.
 */
const whiteList = (call: Call) => wantedRows(call, []).filter(({ account, product }) => isWhiteListed(call.world, account, product))

/** The products that a request names by their accounts. */
const namedRows = (call: Call, name: string): Row[] => call.records(name).flatMap(item => rowsOf(call)
  .filter(({ account, product }) => account.uid === item.text('author_id') && product.id === item.text('product_id')))

/**
 * A time that many days from now, in whole seconds; negative days lie in the past.
 */
const seconds = (days: number) => Math.floor((Date.now() + days * DAY) / 1000)

// --- What they take --------------------------------------------------------------------------
const item = { product_id: id, author_id: id }
/**
 * Optional in the list, the totals and the white list, because wantedRows reads both for all
 * three.
 */
const filter = { 'has_order_30d?': flag, 'is_direct?': flag }

export default {
  'POST /api/store/v1/store/list': takes({ query: words, cursor: text, author_id: listOf(id), page_size: int, is_update: flag, only_high_rate: flag, 'only_will_low_rate?': flag, 'only_reduced?': flag, 'commission_reduce?': flag, 'only_keep_high_commission?': flag, 'order_key?': 'id', 'order_value?': 'desc', 'order_num_format_short?': 1, ...filter }, (call) => {
    const { world } = call
    const sold = recentSales(call)
    // The page is cut first, so the details below are worked out just for the rows that are sent.
    const page = call.page(wantedRows(call))
    return { ...page, list: page.list.map((row) => {
      const { account, product } = row
      // The account's present rate, which can differ from product.rate; the earlier ratio below is
      // always 500 above it.
      const rate = rateOf(world, account, product)
      const isUpgradeable = traits.only_high_rate!(call, row)
      return {
        product: productOf(product),
        author: authorOf(account),
        cos_ratio: rate,
        commission_rate: product.bestRate,
        ad_cos_ratio: 0,
        ad_commission_rate: product.adRate,
        is_can_replace: isUpgradeable,
        is_vqr_link: product.coins > 0,
        is_direct: isDirected(account, product),
        is_white_list: isWhiteListed(world, account, product),
        is_keep_high_commission: isKeptHigh(world, account, product),
        is_reduced: isReduced(account, product),
        reduced_type: 2,
        last_reduced_ratio: rate + 500,
        last_reduced_at: seconds(-2),
        commission_effect_end_time: product.isCutSoon ? seconds(3) : 0,
        sales: { order_cnt_30d: sold(row) },
        other_talent_earnings: isUpgradeable && product.sales > 2000 ? { earned_amount_fen: String(product.sales * 37), avatar_urls: [] } : {},
      }
    }) }
  }),
  'POST /api/store/v1/store/total': takes({ 'query?': words, 'author_id?': listOf(id), 'only_high_rate?': flag, 'only_will_low_rate?': flag, 'only_reduced?': flag, 'commission_reduce?': flag, 'only_keep_high_commission?': flag, ...filter }, (call) => {
    // The position gives the type number: 1 all, 2 high rate, 3 will be lowered, 4 reduced, 5
    // suggestions, 6 white list, 7 kept high. A new count has to go at the end, or the later types
    // shift. The suggestions follow the chosen accounts but not the title search.
    const counts = [[], ['only_high_rate'], ['only_will_low_rate'], ['only_reduced']].map(wanted => wantedRows(call, wanted).length)
    return { total: [...counts, suggestionsOf(call).length, whiteList(call).length, wantedRows(call, ['only_keep_high_commission']).length]
      .map((count, index) => ({ type: index + 1, count })) }
  }),
  'POST /api/store/v1/store/update': takes({ author_id: listOf(id) }, () => ({})),
  'POST /api/store/v1/store/remove': takes({ item: listOf(item) }, call => startShowcaseTask(call.world, REMOVE, namedRows(call, 'item').map(row =>
    ({ ...row, operation: REMOVE_ITEM, effect: () => removeFromShowcase(call.world, row.account, row.product) })))),
  'POST /api/store/v1/store/close_high_commission_keep': takes({ items: listOf(item) }, (call) => {
    // namedRows finds items through the current showcases, so an item that is no longer there is
    // passed over without an error.
    for (const { account, product } of namedRows(call, 'items'))
      endKeepHigh(call.world, account, product)
    return {}
  }),
  'GET /api/store/v1/store/commission_reduce_detail': takes(item, (call) => {
    const row = rowsOf(call).find(({ product }) => product.id === call.text('product_id')) ?? refuse(404, '商品不存在')
    // The announced rate is half of this one, so 2500 becomes 1250.
    const rate = rateOf(call.world, row.account, row.product)
    return {
      effect_time: seconds(1),
      cur_commission_rate: rate,
      apply_commission_rate: Math.round(rate / 2),
      commission_reduce_goods: rowsOf(call).filter(({ product }) => product.isCutSoon).length,
    }
  }),
  'GET /api/store/v1/store/manual_commission_auto_guide': ({ world }) => {
    // Counts the tasks with operation 3; the guide appears from the second one on.
    const upgrades = tasksOf(world).filter(task => task.operation === 3).length
    return { show: upgrades > 1, manual_commission_count: upgrades }
  },

  'POST /api/store/v1/store/add_white_list_product': takes({ author_id: listOf(id), product_id: words }, (call) => {
    const asked = call.text('product_id').split(/[\s,，]+/).filter(Boolean)
    // An entry matches when it contains the product's id, so links can be pasted as well. One
    // entry can match rows in several showcases.
    const rows = rowsOf(call).filter(({ product }) => asked.some(text => text.includes(product.id)))
    for (const { account, product } of rows)
      setWhiteListed(call.world, account, product, true)
    // Successes count rows and failures count entries, so they needn't add up to the number of
    // entries: with one product in two showcases and one in none, the answer is 2 and 1.
    const missing = asked.filter(text => !rows.some(({ product }) => text.includes(product.id)))
    return { success_num: rows.length, fail_num: missing.length, fail_reason: missing.length ? ['橱窗中没有该商品'] : [] }
  }),
  'POST /api/store/v1/store/batch_add_white_list_product': takes({ items: listOf(item) }, (call) => {
    for (const { account, product } of namedRows(call, 'items'))
      setWhiteListed(call.world, account, product, true)
    return {}
  }),
  'POST /api/store/v1/store/white_list_product_list': takes({ author_id: listOf(id), 'query?': words, cursor: text, page_size: int, ...filter }, (call) => {
    const sold = recentSales(call)
    const page = call.page(whiteList(call))
    // The id joins uid and product id. Deleting compares against the same form, so the two must
    // change together.
    return { ...page, list: page.list.map(row => ({
      white_list_id: `${row.account.uid}-${row.product.id}`,
      product: productOf(row.product),
      author: authorOf(row.account),
      cos_ratio: rateOf(call.world, row.account, row.product),
      operate_type: isDirected(row.account, row.product) ? 2 : 1,
      sales: { order_cnt_30d: sold(row) },
    })) }
  }),
  'POST /api/store/v1/store/delete_white_list_product': takes({ id: listOf(id), allow_auto_whitelist: flag }, (call) => {
    // An id is looked for among the rows in the showcases; one that matches no row changes
    // nothing.
    for (const { account, product } of rowsOf(call)) {
      if (call.list('id').includes(`${account.uid}-${product.id}`))
        setWhiteListed(call.world, account, product, false)
    }
    return {}
  }),

  'POST /api/store/v1/store/clean_suggest_products': takes({ author_id: listOf(text), clean_reason: int, cursor: text, page_size: int }, (call) => {
    const page = call.page(suggestionsOf(call, call.number('clean_reason')))
    // A coming cut takes precedence over low sales, so a product with 5 sales and a cut shows
    // reason 2 even when the request asked for reason 1. The creation time comes from the sales:
    // 15 sales give 105 days ago.
    return { ...page, list: page.list.map(({ account, product, snapshot }) => ({
      snapshot_id: snapshot,
      product: { ...productOf(product), commission_rate: product.rate },
      author: { author_id: account.uid, avatar: authorOf(account).avatar, nickname: account.nickname },
      clean_reason: product.isCutSoon ? 2 : product.sales < 20 ? 1 : 3,
      clean_status: 1,
      store_created_at: seconds(-120 + product.sales),
    })) }
  }),

  'GET /api/store/v1/store/sync_author_store_count': takes({ author_id: id }, call => ({ cnt: rowsOf(call).length })),
  'POST /api/store/v1/store/sync_author_store': takes({ origin_author_id: id, target_author_id: listOf(id) }, (call) => {
    const { world } = call
    const [origin, targets] = [call.text('origin_author_id'), call.list('target_author_id')]
    const accounts = accountsOf(call, 8).filter(isValid)
    // An unknown or invalid origin refuses the request, whereas targets that don't match a valid
    // account are simply left out.
    const from = accounts.find(({ uid }) => uid === origin) ?? refuse(404, '账号不存在')
    // Products the target already has are skipped, so naming the origin as its own target adds no
    // items. If the origin has A, B and C and the target has B, the task gets items for A and C.
    return startShowcaseTask(world, ADD, accounts.filter(({ uid }) => targets.includes(uid)).flatMap(account => showcaseNow(world, from)
      .filter(product => !showcaseNow(world, account).includes(product))
      .map(product => ({ operation: ADD, account, product, effect: () => addToShowcase(world, account, product) }))))
  }),
} satisfies Answers
