/*
 * Finds showcase products that are idle or could be upgraded, and starts the tasks that clear idle
 * ones out. The rows made here, pairs of an account and a product, are the common form:
 * suggestions add a snapshot name to them, and cleaning groups them by account. The same helpers
 * shape accounts and products for other showcase requests. The overview of a full showcase comes
 * from the reasons recorded in past task items, not from a count of products.
 */
import type { Answers, Call } from '../../answers'
import type { Account } from '../../world/accounts'
import type { Goods } from '../../world/goods'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, listOf, text } from '../../takes'
import { goods } from '../../world/goods'
import { fullShowcaseReasons, REMOVE_ITEM, startShowcaseTask, tasksOf } from '../../world/showcase-tasks'
import { idleOf, removeFromShowcase, showcaseNow, upgradableOf } from '../../world/showcases'
import { accountsOf, isValid } from '../people/accounts'

/**
 * The operation of the task as a whole; its items carry REMOVE_ITEM instead.
 */
const REMOVE = 5

/**
 * One product in one account's showcase. The same product in two showcases makes two rows.
 */
export interface Row { account: Account, product: Goods }

/** The products in the showcases of the requested accounts; without a list, of all accounts. */
export function rowsOf(call: Call, showcase: (account: Account) => Goods[] = account => showcaseNow(call.world, account)): Row[] {
  // The showcase parameter decides which products of an account become rows, so idle and
  // upgradable products go through the same account filter.
  const asked = call.list('author_id')
  return accountsOf(call, 8)
    .filter(account => isValid(account) && (!asked.length || asked.includes(account.uid)))
    .flatMap(account => showcase(account).map(product => ({ account, product })))
}

/**
 * The outward id is the account's uid, while open_id is built from the internal id: id 12 becomes
 * open-12.
 */
export const authorOf = ({ uid, id, nickname }: Account) => ({ id: uid, open_id: `open-${id}`, avatar: avatarOf(nickname), nickname })
export const productOf = ({ id, title, cover, price, activityGoodsId }: Goods) => ({ product_id: id, title, cover, price, activity_goods_id: activityGoodsId })

// --- Idle products ----------------------------------------------------------------------------

/** By the back end's reasons: 1 not sold for 90 days, 2 no longer valid, 3 not sold for 30 days. */
const idleReasons: Record<number, (product: Goods) => boolean> = {
  // The reasons overlap: a product with 5 sales and a coming cut passes all three.
  1: product => product.sales < 20,
  2: product => product.isCutSoon,
  3: () => true,
}

/** Without a reason, all idle products. */
export function suggestionsOf(call: Call, reason = 0): (Row & { snapshot: string })[] {
  // A reason that isn't in the table, such as 0, gives undefined, which ?? turns into true, so the
  // product stays.
  return rowsOf(call, account => idleOf(call.world, account))
    .filter(({ product }) => idleReasons[reason]?.(product) ?? true)
    .map(row => ({ ...row, snapshot: `${row.account.uid}-${row.product.id}` }))
}

/**
 * Starts one task per account and returns their ids: 3 rows of one account and 2 of another give 2
 * ids, and no matching row gives an empty list. Choosing by snapshot passes no reason, so it
 * searches all idle products.
 */
function clean(call: Call, isMeant: (row: Row & { snapshot: string }) => boolean, reason?: number) {
  // The key is the account object itself. This works because rowsOf puts the same object into all
  // rows of an account.
  const byAccount = new Map<Account, Row[]>()
  for (const row of suggestionsOf(call, reason).filter(isMeant))
    byAccount.set(row.account, [...byAccount.get(row.account) ?? [], row])
  return [...byAccount.values()].map(rows => startShowcaseTask(call.world, REMOVE, rows.map(({ account, product }) =>
    ({ operation: REMOVE_ITEM, account, product, effect: () => removeFromShowcase(call.world, account, product) }))).task_id)
}

/** Products that couldn't be added or upgraded since the start because a showcase was full. */
const failuresOf = ({ world }: Call) => tasksOf(world).flatMap(task => task.items).filter(item => fullShowcaseReasons.includes(item.reason ?? ''))

export default {
  'POST /api/store/v1/store/get_replace_product_detail': takes({ product_id: id, 'author_id?': id }, (call) => {
    // Rows are compared with this object by identity below, so it has to come from the shared
    // goods list.
    const product = goods.find(({ id }) => id === call.text('product_id')) ?? refuse(404, '商品不存在')
    return {
      product: productOf(product),
      commission_rate: product.bestRate,
      item: rowsOf(call, account => upgradableOf(call.world, account))
        .filter(row => row.product === product)
        .map(({ account }) => ({ author: authorOf(account), cos_ratio: product.rate })),
    }
  }),
  'POST /api/store/v1/store/add_low_commission_record': takes({ product_id: id, open_id: text }, ({ text }) =>
    ({ activity_goods_id: goods.find(({ id }) => id === text('product_id'))?.activityGoodsId ?? '' })),

  'GET /api/store/v1/store/company_clean_status': call => ({ author_ids: [...new Set(failuresOf(call).map(item => item.account.uid))] }),
  'GET /api/store/v1/store/clean_suggest_overview': (call) => {
    // Items are counted, not distinct products: one that failed in two tasks counts twice.
    const failures = failuresOf(call)
    // The type follows the first failure alone: 0 without failures, 2 if its task has operation 1,
    // otherwise 1.
    return {
      // 1: an upgrade failed, 2: an addition failed.
      failed_task_type: failures.length ? tasksOf(call.world).find(({ id }) => id === failures[0]!.taskId)?.operation === 1 ? 2 : 1 : 0,
      failed_count: failures.length,
      failed_account_count: new Set(failures.map(item => item.account)).size,
      suggest_product_count: suggestionsOf(call).length,
      auto_release_status: 2,
      detected_at: Math.floor(Date.now() / 1000),
    }
  },
  'POST /api/store/v1/store/clean_suggest_product_total': takes({ author_id: listOf(id), clean_reason: int }, call => ({ total: suggestionsOf(call, call.number('clean_reason')).length })),
  'POST /api/store/v1/store/submit_clean_suggest_task': takes({ clean_mode: [1, 2], 'snapshot_id?': listOf(id), 'author_id?': listOf(id), 'clean_reason?': int }, call => ({
    task_ids: call.number('clean_mode') === 1
      ? clean(call, ({ snapshot }) => call.list('snapshot_id').includes(snapshot))
      : clean(call, () => true, call.number('clean_reason')),
  })),
} satisfies Answers
