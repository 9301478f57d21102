/*
 * Works out what accounts could gain from better paid products, lists showcase products whose
 * commission is about to be cut, and starts tasks that add products to showcases. The first two
 * only read: gainsOf computes the figures for each account, and the diff_commission handler sums
 * them up. Adding goes through startShowcaseTask, which gets the change to the showcase as the
 * effect of each step.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, id, idOrNone, int, listOf } from '../../takes'
import { goods } from '../../world/goods'
import { startShowcaseTask } from '../../world/showcase-tasks'
import { addToShowcase, showcaseNow, upgradableOf } from '../../world/showcases'
import { accountsOf, isValid } from '../people/accounts'

const ADD = 1

/** For each account: the products that could earn more, and the gain for one order of each, in millionths of a yuan. */
function gainsOf(call: Call) {
  // An empty list stands for all valid accounts, not for none.
  const asked = call.list('author_id')
  // Account first, then product, matching the key that is built for each upgradable product below.
  const excluded = call.records('exclude_item').map(item => `${item.text('author_id')} ${item.text('product_id')}`)
  return accountsOf(call, 8)
    .filter(account => isValid(account) && (!asked.length || asked.includes(account.uid)))
    .map((account) => {
      const better = upgradableOf(call.world, account).filter(({ id }) => !excluded.includes(`${account.uid} ${id}`))
      // Prices are in hundredths of a yuan and rates in hundredths of a percent, so their product
      // is already in millionths of a yuan. A price of 2000 with a rate rising from 1500 to 2000
      // gives 2000 * 500 = 1,000,000, which is one yuan.
      return {
        author_id: account.uid,
        nickname: account.nickname,
        avatar: avatarOf(account.nickname),
        total_product: better.length,
        commission_diff_display_amount_micros: better.reduce((sum, product) => sum + product.price * (product.bestRate - product.rate), 0),
        estimate_rebate: better.reduce((sum, { coins }) => sum + coins, 0),
        first_product_cover: better[0]?.cover ?? '',
      }
    })
    .filter(account => account.total_product > 0)
}

// --- What they take --------------------------------------------------------------------------
const extra = { share_id: idOrNone, channel: idOrNone, subject_id: idOrNone, push_admin_id: idOrNone }

export default {
  'POST /api/store/v1/store/diff_commission': takes({ author_id: listOf(id), 'exclude_item?': listOf({ author_id: id, product_id: id }) }, (call) => {
    // Accounts with nothing to gain are already left out, so the number of authors counts only
    // those with at least one better product.
    const authors = gainsOf(call)
    // Starts from 0, so the totals hold even when no account is left.
    const sum = (field: 'total_product' | 'commission_diff_display_amount_micros') => authors.reduce((total, author) => total + author[field], 0)
    return {
      authors,
      total_author: authors.length,
      total_product: sum('total_product'),
      commission_diff_display_amount_micros: sum('commission_diff_display_amount_micros'),
      scene: 'upgrade',
      estimate_rebate: '',
      first_product_cover: authors[0]?.first_product_cover ?? '',
    }
  }),
  'GET /api/store/v1/store/company_commission_reduce_products': call => ({
    list: accountsOf(call, 8).flatMap(account => showcaseNow(call.world, account)
      .filter(product => product.isCutSoon)
      .map(product => ({ product_id: product.id, author_id: account.uid, title: product.title, cover: product.cover }))),
  }),
  'POST /api/store/v1/store/add': takes({ add_card: flag, item: listOf({ activity_goods_id: id, site_info_id: id, 'extra?': extra }), 'position?': int }, (call) => {
    const { world } = call
    const accounts = accountsOf(call, 8)
    return startShowcaseTask(world, ADD, call.records('item').flatMap((item) => {
      // Accounts are matched by their numeric id here, not by the uid that gainsOf and the upgrade
      // requests use.
      const account = accounts.find(({ id }) => id === item.number('site_info_id'))
      // A product's second plan adds a 0 to the id of its first.
      const product = goods.find(({ activityGoodsId }) => [activityGoodsId, `${activityGoodsId}0`].includes(item.text('activity_goods_id')))
      // A pair with an unknown account or product yields no step. A lapsed account does yield one,
      // with its reason already set, so the task can tell the user why it failed.
      return account && product
        ? [{ operation: ADD, account, product, reason: isValid(account) ? undefined : '账号授权已失效，请重新授权', effect: () => addToShowcase(world, account, product) }]
        : []
    }))
  }),
} satisfies Answers
