import type { Answers, Call } from '../answers'
import { goods } from '../world/goods'
import { randomOf } from '../world/random'
import { accountsOf } from './accounts'

/** Each account's showcase holds a part of all goods. */
export const showcaseOf = (accountId: number) => goods.filter(product => randomOf(`${accountId} ${product.id}`).chance(0.4))

/** Per account: the products that could earn more, and how much that is for one order of each, in millionths of a yuan. */
function gains(call: Call) {
  const asked = call.list('author_id')
  return accountsOf(call, 8)
    .filter(account => !asked.length || asked.includes(account.uid))
    .map((account) => {
      const better = showcaseOf(account.id).filter(product => product.bestRate > product.rate)
      return {
        author_id: account.uid,
        nickname: account.nickname,
        avatar: `/images/avatar/${account.uid}.png`,
        total_product: better.length,
        commission_diff_display_amount_micros: better.reduce((sum, product) => sum + product.price * (product.bestRate - product.rate), 0),
      }
    })
    .filter(account => account.total_product > 0)
}

export default {
  'POST /api/store/v1/store/diff_commission': (call) => {
    const authors = gains(call)
    const sum = (field: 'total_product' | 'commission_diff_display_amount_micros') => authors.reduce((total, author) => total + author[field], 0)
    return {
      authors,
      total_author: authors.length,
      total_product: sum('total_product'),
      commission_diff_display_amount_micros: sum('commission_diff_display_amount_micros'),
      scene: 'upgrade',
      estimate_rebate: '',
      first_product_cover: goods[0]!.cover,
    }
  },
  'GET /api/store/v1/store/company_commission_reduce_products': () => ({
    list: goods.filter(product => Number(product.id) % 29 === 0).map(({ id, title, cover }) => ({ product_id: id, title, cover })),
  }),
  'GET /api/store/v1/task/get': () => ({ status: 2, success_count: 1, fail_count: 0 }),
} satisfies Answers
