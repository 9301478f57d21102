/*
 * Answers requests about commission upgrades: a history of daily upgrades, accounts whose products
 * will soon have their commission cut, the automatic upgrade setting, and a comparison of products
 * with the higher plan. The history is worked out afresh from the account ids, the clock and the
 * goods list, so it is not stored. The automatic setting is the one piece of state kept here, per
 * world.
 */
import type { Answers, Call } from '../../answers'
import type { Account } from '../../world/accounts'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { showcaseNow } from '../../world/showcases'
import { dateTimeOf, DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'
import { productOf } from './showcase-goods'

/** The number of products that share one link, for each group of an upgrade. */
const groupSizes = [3, 2, 5, 1]

/** One upgrade a day for each account, with the products that could earn more. */
function upgradesOf(call: Call, account: Account) {
  const upgraded = goods.filter(product => product.bestRate > product.rate)
  return [0, 1, 2].map((daysAgo) => {
    // The remainder leaves room for the largest upgrade, 3 + 2 + 5 + 1 = 11 products, and needs
    // more than 12 upgradable goods. For account id 3, yesterday and 40 such goods it is (21 + 11)
    // % 28 = 4.
    let start = (account.id * 7 + daysAgo * 11) % (upgraded.length - 12)
    // Older upgrades have more groups: 2 today, 3 yesterday, 4 the day before.
    const groups = groupSizes.slice(0, 2 + daysAgo).map((size) => {
      // The first argument is read before start moves on, so the groups follow each other without
      // overlap: from 4, the sizes 3, 2 and 5 take the indexes 4-6, 7-8 and 9-13.
      const list = upgraded.slice(start, start += size)
      return {
        product_id: list[0]!.id,
        link: list.map(({ id }) => `https://goods.example/item/${id}?plan=high`).join('\n'),
        list: list.map(product => ({
          ...productOf(product),
          commission_rate: product.bestRate,
          origin_commission_rate: product.rate,
          ad_commission_rate: product.adRate,
          origin_ad_commission_rate: 0,
        })),
      }
    })
    // The account shifts the time back by at most 599 minutes (id 1234 by 34), which is less than
    // a day.
    return {
      author: { avatar: avatarOf(account.nickname), nickname: account.nickname },
      created_at: dateTimeOf(Date.now() - daysAgo * DAY - account.id % 600 * 60_000),
      operator: { nickname: call.user.nickname },
      cnt: groups.reduce((sum, { list }) => sum + list.length, 0),
      products: groups,
    }
  })
}

/**
 * The index is the position in the answered list, so the same product can get another plan or
 * availability when a different search finds it.
 */
const comparison = (product: typeof goods[0], index: number) => {
  const record = goodsRecord(product)
  // For some products the public plan pays as much, and the operator doesn't offer all of them.
  const cos_ratio = index % 4 === 2 ? product.bestRate / 100 : product.rate / 100
  // Positions 3, 8, 13 and so on are not carried and therefore offer no sample. The ratio is in
  // percent: a rate of 1500 becomes 15, and a price of 5000 then gives a fee of 750.
  const isCarried = index % 5 !== 3
  return { ...record, is_sample: isCarried && record.is_sample, cos_ratio, cos_fee: Math.round(product.price * cos_ratio / 100), publish_status: isCarried ? 1 : 0 }
}

/**
 * 3 is the value before any choice; the setter declares just 1 and 2.
 */
const automatic = perWorld(() => ({ status: 3 }))

export default {
  'POST /api/store/v1/task/handle_task_history_record': takes({ author_id: listOf(id), cursor: text, past_days: 2, page_size: int }, (call) => {
    // Sorting compares the formatted times as text, so it needs a format whose text order is also
    // its time order.
    const asked = call.list('author_id')
    return call.page(accountsOf(call, 8)
      .filter(account => isValid(account) && (!asked.length || asked.includes(account.uid)))
      .flatMap(account => upgradesOf(call, account))
      .sort((a, b) => b.created_at.localeCompare(a.created_at)))
  }),
  'GET /api/store/v1/store/list_company_commission_reduce_accounts': takes({ page: int, page_size: int }, call => call.page(accountsOf(call, 8).filter(isValid).map((account) => {
    const showcase = showcaseNow(call.world, account)
    return {
      author_id: account.uid,
      avatar: avatarOf(account.nickname),
      nickname: account.nickname,
      total_goods: showcase.length,
      commission_reduce_goods: showcase.filter(product => product.isCutSoon).length,
      clean_date: Math.floor(Date.now() / 1000) - 7200,
    }
  }).filter(({ commission_reduce_goods }) => commission_reduce_goods))),

  'GET /api/user/v1/company/my_auto_commission': ({ world }) => ({ company_auto_commission: automatic(world).status }),
  'POST /api/user/v1/company/set_my_auto_commission': takes({ company_auto_commission: [1, 2] }, ({ world, number }) => {
    automatic(world).status = number('company_auto_commission')
    return {}
  }),

  'POST /zevo/api/tools/v1/high_commission/list_v2': takes({ page: int, paginate: int, page_method: 1, order_key: 'commission_rate', order_value: 'desc', q: words }, ({ text }) => {
    // An entry matches when it contains a product id, so a whole link works as well as a bare id.
    // The answer follows the order of the goods, not that of the entries.
    const asked = text('q').split(/[\n,，]/).filter(Boolean).slice(0, 100)
    return { list: goods.filter(({ id }) => asked.some(word => word.includes(id))).map(comparison) }
  }),
  'GET /zevo/api/tools/v1/high_commission/recommend_list_v2': takes({ page: int, paginate: int, order_num_format_short: 1 }, call => call.page([...goods].sort((a, b) => b.bestRate - a.bestRate).map(goodsRecord))),
} satisfies Answers
