/*
 * Keeps the pallets of each user and answers the endpoints that list, create, change and delete
 * them, next to built-in ones that everyone has. A pallet holds the form's settings for sending
 * back and a has function that tells which goods belong to it; palletFrom makes both from the same
 * request. Changes go through keep, which replaces the user's whole list in the store of the
 * world. The sites a user has chosen are kept there too.
 */
import type { Answers, Call } from '../../answers'
import type { Given } from '../../given'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { anything, id, listOf, words } from '../../takes'
import { goods } from '../../world/goods'
import { perWorld } from '../../world/world'
import { productsIn } from './goods'

/** A pallet describes the goods that a user wants recommended. */
interface Pallet { id: number, pallet_name: string, describe: string, config: Record<string, unknown>, has: (product: Goods) => boolean }

/**
 * Negative ids mark these as built in: the list endpoint derives is_default from the sign, so
 * users' pallets need positive ids.
 */
const builtIn: Pallet[] = [
  { id: -3, pallet_name: '综合推荐', describe: '平台根据全站热度为你推荐', config: {}, has: () => true },
  { id: -1, pallet_name: '3日热销', describe: '近3日销量上升最快的商品', config: {}, has: product => product.sales > 2000 },
  { id: -2, pallet_name: '低价好物', describe: '30元以下的高佣商品', config: {}, has: product => product.price < 3000 },
]

/**
 * Knows main categories only; other ids give a blank name.
 */
const nameOf = (id: string) => goods.find(({ category }) => String(category.id) === id)?.category.name ?? ''

/** As the form sends it. */
function palletFrom(id: number, { text, records }: Given): Pallet {
  const config = records('config')[0]!
  const categories = config.records('category_id').map(category => ({ id: category.text('id'), cate_name: nameOf(category.text('id')), children: category.list('children') }))
  const range = (name: string) => [config.text(`min_${name}`), config.text(`max_${name}`)] as const
  const [price, rate] = [range('price'), range('commission_rate')]
  // Both ends are included, so 50 fits a maximum of 50. A blank minimum counts as 0 and a blank
  // maximum as no limit.
  const within = ([low, high]: readonly [string, string], value: number) => value >= Number(low) && value <= (Number(high) || Infinity)
  // Chosen children replace their main category, so only their goods count. productsIn is asked
  // for one id at a time, because several at once would give only the goods they have in common.
  // Without categories the set is empty and no product fits.
  const wanted = new Set(categories.flatMap(({ id, children }) => children.length ? children.flatMap(child => productsIn([Number(child)])) : productsIn([Number(id)])))
  // These are stored for the form and don't affect has. A blank one is kept as -1.
  const conditions = ['is_sample', 'is_material', 'order_num_7d', 'kol_num_7d', 'view_num_7d', 'issue_rate_7d', 'has_douin_goods_tag', 'has_anxin_buy_tag', 'has_brand_tag', 'has_sxt_tag', 'shop_product_score', 'fans_threshold', 'sales_threshold']
  // The description joins the names of the categories and the prices, such as 食品；20-50元. Without a
  // maximum it ends in 20-不限元, and without any limits the price part is left out.
  return {
    id,
    pallet_name: text('pallet_name'),
    describe: [categories.map(({ cate_name }) => cate_name).join('、'), ...price.some(Boolean) ? [`${price[0] || 0}-${price[1] || '不限'}元`] : []].join('；'),
    config: {
      category_id: categories,
      min_price: price[0],
      max_price: price[1],
      min_commission_rate: rate[0],
      max_commission_rate: rate[1],
      ...Object.fromEntries(conditions.map(name => [name, config.text(name) || -1])),
    },
    // Prices in hundredths become yuan and rates become percent, the units of the form: a bestRate
    // of 2000 is compared as 20.
    has: product => wanted.has(product) && within(price, product.price / 100) && within(rate, product.bestRate / 100),
  }
}

/**
 * What a user has before changing anything. Its id is also the lowest that create counts from, so
 * the first new pallet gets 72.
 */
const snacks: Pallet = {
  id: 71,
  pallet_name: '我的零食货盘',
  describe: '食品；0-50元',
  config: { category_id: [{ id: 1, cate_name: '食品', children: [100, 101, 102] }], min_price: '', max_price: 50, is_sample: 1 },
  has: product => product.category.name === '食品',
}
const kept = perWorld(() => ({ pallets: new Map<number, Pallet[]>(), receiving: new Map<number, number[]>() }))
/**
 * The starter pallet stands in only while nothing is stored. Once a user deletes it, an empty list
 * is stored and it doesn't come back. Callers without a user have no pallets of their own.
 */
const ownOf = ({ world, user }: Pick<Call, 'world'> & { user?: Call['user'] }) => user ? kept(world).pallets.get(user.id) ?? [snacks] : []

/**
 * Finds built-in pallets and the caller's own; the id of another user's pallet finds nothing
 * unless the caller has one with the same id.
 */
export const palletOf = (call: Parameters<typeof ownOf>[0], id: number) => [...builtIn, ...ownOf(call)].find(pallet => pallet.id === id)

/**
 * Expects the complete list, not just the changed pallet. Handlers build it from ownOf, so the
 * first change also stores the starter pallet if it is still there.
 */
const keep = (call: Call, pallets: Pallet[]) => void kept(call.world).pallets.set(call.user.id, pallets)
const options = (rows: [label: string, value: string | number, field?: string][]) => rows.map(([label, value, field]) => ({ label, value, field }))

/**
 * The list leaves out has, which is a function and can't be sent as data. A new id is one above
 * the user's highest, while an update keeps the pallet's id and place, and changes nothing if the
 * id isn't the user's.
 */
export default {
  'GET /zevo/v1/product_recommend/pallet/list': open(call => [...builtIn, ...ownOf(call)].map(({ has, ...pallet }) => ({ ...pallet, is_default: pallet.id < 0 ? 1 : 0 }))),
  'POST /zevo/v1/product_recommend/pallet/create': takes({ pallet_name: words, config: anything }, call => keep(call, [...ownOf(call), palletFrom(Math.max(71, ...ownOf(call).map(({ id }) => id)) + 1, call)])),
  'POST /zevo/v1/product_recommend/pallet/update': takes({ id, pallet_name: words, config: anything }, call => keep(call, ownOf(call).map(pallet => pallet.id === call.number('id') ? palletFrom(pallet.id, call) : pallet))),
  'POST /zevo/v1/product_recommend/pallet/delete': takes({ id }, call => keep(call, ownOf(call).filter(({ id }) => id !== call.number('id')))),
  'GET /zevo/v1/product_recommend/pallet/select_list': () => ({
    velquarin_strict: options([['可免费领样', 1, 'is_sample'], ['免费素材', 1, 'is_material'], ['抖in好物', 1, 'has_douin_goods_tag'], ['随心推', 1, 'has_sxt_tag']]),
    order_num_7d: options([['>1000', '1001'], ['>5000', '5001'], ['>1w', '10001']]),
    kol_num_7d: options([['>100', '101'], ['>500', '501'], ['>1000', '1001']]),
    view_num_7d: options([['>1000', '1001'], ['>1w', '10001'], ['>10w', '100001']]),
    service_guarantee: options([['安心购', 1, 'has_anxin_buy_tag'], ['品牌', 1, 'has_brand_tag']]),
    shop_product_score: options([['5.0', '97-100'], ['4.9+', '93-96'], ['4.8+', '89-92']]),
    issue_rate_7d: options([['≥20%', '20'], ['≥40%', '40'], ['≥60%', '60']]),
    fans_threshold: options([['<1w', '9999'], ['<5w', '49999'], ['<10w', '99999']]),
    sales_threshold: options([['<1000', '999'], ['<5000', '4999'], ['<1w', '9999']]),
  }),

  'GET /zevo/v1/product_recommend/site/list': ({ world, user }) => kept(world).receiving.get(user.id) ?? [],
  'POST /zevo/v1/product_recommend/site/update': takes({ site_id: listOf(id) }, call => void kept(call.world).receiving.set(call.user.id, call.list('site_id').map(Number))),
} satisfies Answers
