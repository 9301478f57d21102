/*
 * Serves goods, categories and accounts for Weixin, and keeps each user's search words. The list
 * filters and sorts the catalogue and sends it through wxGoods; before that, a signed-in user's
 * words go to rememberSearch. Both search functions share one map for each world, and searchesOf
 * fills in the starting words on a user's first call.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { int, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

/**
 * Turns a rate in ten-thousandths into millionths, as 2000 into 200,000. The filter for rates
 * multiplies in the same way, so its limits are in millionths too.
 */
const MILLIONTHS = 100
const earned = (product: Goods) => Math.round(product.price * product.bestRate / 10_000)

export const wxGoods = (product: Goods) => ({
  product_id: product.id,
  base_product: { cover: product.cover, title: product.title, price: product.price },
  activity_product: {
    product_id: product.id,
    plan_id: '1',
    sub_item_id: product.activityGoodsId,
    item_link: `https://goods.example/item/${product.id}`,
    commission_rate: product.bestRate * MILLIONTHS,
  },
  commission_amount: earned(product),
  shop: { shop_name: product.shop.name },
})

const orders: Record<string, (product: Goods) => number> = {
  published_at: ({ activityGoodsId }) => Number(activityGoodsId),
  commission_rate: ({ bestRate }) => bestRate,
  commission_amount: earned,
  price: ({ price }) => price,
}

/**
 * Both ends are included, and an upper limit of 0 counts as none.
 */
const within = ({ number }: Pick<Call, 'number'>, name: string, value: number) =>
  value >= number(`${name}_low`) && value <= (number(`${name}_up`) || Infinity)

/** Each user's search words, the newest first. */
const searches = perWorld(() => new Map<number, { id: number, content: string }[]>())
const firstSearches = ['坚果礼盒', '抽纸', '儿童保温杯'].map((content, index) => ({ id: index + 1, content }))

export function searchesOf({ world, user }: Pick<Call, 'world' | 'user'>) {
  // The starting words are copied, so users don't share one array.
  const known = searches(world).get(user.id) ?? [...firstSearches]
  searches(world).set(user.id, known)
  return known
}

export function rememberSearch(call: Pick<Call, 'world' | 'user'>, content: string): void {
  const known = searchesOf(call)
  // One above the highest id, or 1 for an empty list. If a user's first search is 抽纸, it gets id 4
  // and goes to the front, and its old entry 2 is dropped, which leaves the ids 4, 1, 3.
  const id = Math.max(0, ...known.map(({ id }) => id)) + 1
  searches(call.world).set(call.user.id, [{ id, content }, ...known.filter(search => search.content !== content)])
}

export default {
  'GET /api/weixin_product_channel/v1/category/list': takes({ level: 0 }, open(() => ({
    list: [...new Map(goods.map(({ category }) => [category.id, { category_id: String(category.id), category_name: category.name }])).values()],
  }))),
  'GET /api/weixin_product_channel/v1/promotion/list': takes({ cursor: text, q: words, 'category_id?': text, 'recommend?': text, model: ['', 1], order_key: text, order_value: ['', 'asc', 'desc'], price_low: text, price_up: text, commission_rate_low: text, commission_rate_up: text, 'page_size?': int }, open((call) => {
    const [words, category] = [call.text('q'), call.text('category_id')]
    // Without a known key, goods are sorted by sales.
    const order = orders[call.text('order_key')] ?? (({ sales }) => sales)
    const turn = call.text('order_value') === 'asc' ? 1 : -1
    // Runs for each request with words, later pages too. Repeated words only move to the front
    // again, so they aren't listed twice.
    if (words && call.user)
      rememberSearch({ world: call.world, user: call.user }, words)
    return call.page(goods
      .filter(product => (product.title.includes(words) || words.includes(product.id))
        && (!category || category === String(product.category.id))
        && within(call, 'price', product.price)
        && within(call, 'commission_rate', product.bestRate * MILLIONTHS))
      .sort((a, b) => (order(a) - order(b)) * turn)
      .map(wxGoods))
  })),
  'GET /api/weixin_talent_saas/v1/account/list_window_account': takes({ page_method: 1, cursor: '', page_size: 0 }, (call) => {
    // The time below counts back from 90 days of validity: an account with 30 days left was last
    // authorized 60 days ago.
    const accounts = accountsOf(call, 10)
    return {
      total: accounts.length,
      list: accounts.map(account => ({
        opentalentid: account.uid,
        talent_appid: account.uid,
        nickname: account.nickname,
        avatar: avatarOf(account.nickname),
        last_auth_time: Math.floor((Date.now() + (account.validDays - 90) * DAY) / 1000),
        auth_status: isValid(account) ? 1 : 2,
        talent_auth_status: 1,
      })),
    }
  }),
} satisfies Answers
