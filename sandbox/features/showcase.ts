/*
 * Answers showcase requests from state held in memory: which products could earn a higher
 * commission, which will soon have theirs cut, adding products, and asking how an addition went.
 * Added products are kept per world and placed in front of what showcaseOf returns, so later reads
 * in the same world include them. An addition takes effect at once, but its outcome is stored as a
 * task whose counts stay hidden until TASK_TAKES milliseconds have passed.
 */
import type { Answers, Call } from '../answers'
import type { Account } from '../world/accounts'
import type { Goods } from '../world/goods'
import type { World } from '../world/world'
import { refuse } from '../answers'
import { avatarOf } from '../pictures'
import { goods, showcaseOf } from '../world/goods'
import { dateTimeOf } from '../world/time'
import { perWorld } from '../world/world'
import { accountsOf, isValid } from './accounts'

const TASK_TAKES = 1500
const ADD = 1

interface Task { operation: number, startedAt: number, succeeded: number, failed: number }

const tasks = perWorld(() => new Map<string, Task>())
const added = perWorld(() => new Map<number, Goods[]>())

/** What an account has in its showcase now. */
const showcaseNow = (world: World, account: Account) => [...added(world).get(account.id) ?? [], ...showcaseOf(account.id)]

/** What happened to a showcase, told as a task that the app follows. */
function startTask(world: World, outcome: Omit<Task, 'startedAt'>) {
  // Ids count up from the number of stored tasks: the first is 880001, the second 880002. They
  // stay unique because no task is removed from the map; deleting one would let a new task
  // overwrite another.
  const task_id = String(880_001 + tasks(world).size)
  tasks(world).set(task_id, { ...outcome, startedAt: Date.now() })
  return { task_id }
}

/** Per account: the products that could earn more, and how much that is for one order of each, in millionths of a yuan. */
function gainsOf(call: Call) {
  // An empty list means no restriction, so all valid accounts are looked at.
  const asked = call.list('author_id')
  return accountsOf(call, 8)
    .filter(account => isValid(account) && (!asked.length || asked.includes(account.uid)))
    .map((account) => {
      // With price 10000 and rates 1500 and 2000, a product adds 10000 * 500 = 5000000, which is 5
      // yuan. Accounts without such products are dropped at the end.
      const better = showcaseNow(call.world, account).filter(product => product.bestRate > product.rate)
      return {
        author_id: account.uid,
        nickname: account.nickname,
        avatar: avatarOf(account.nickname),
        total_product: better.length,
        commission_diff_display_amount_micros: better.reduce((sum, product) => sum + product.price * (product.bestRate - product.rate), 0),
        first_product_cover: better[0]?.cover ?? '',
      }
    })
    .filter(account => account.total_product > 0)
}

export default {
  'POST /api/store/v1/store/diff_commission': (call) => {
    const authors = gainsOf(call)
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
  },
  'GET /api/store/v1/store/company_commission_reduce_products': call => ({
    list: accountsOf(call, 8).flatMap(account => showcaseNow(call.world, account)
      .filter(product => product.isCutSoon)
      .map(product => ({ product_id: product.id, author_id: account.uid, title: product.title, cover: product.cover }))),
  }),
  'POST /api/store/v1/store/add': (call) => {
    const { world } = call
    const accounts = accountsOf(call, 8).filter(isValid)
    const items = call.records('item')
    let succeeded = 0
    for (const item of items) {
      const account = accounts.find(({ id }) => id === item.number('site_info_id'))
      const product = goods.find(({ activityGoodsId }) => activityGoodsId === item.text('activity_goods_id'))
      if (!account || !product)
        continue
      // A product that is already there counts as a success too; it just isn't stored again. The
      // showcase is read anew for each matched item, so a product named twice in one request is
      // stored once.
      succeeded++
      if (!showcaseNow(world, account).includes(product))
        added(world).set(account.id, [product, ...added(world).get(account.id) ?? []])
    }
    // Items without a matching account or product were skipped above and count as failed: 5 items
    // with 3 matches give 2.
    return startTask(world, { operation: ADD, succeeded, failed: items.length - succeeded })
  },
  'GET /api/store/v1/task/get': ({ world, text }) => {
    const { operation, startedAt, succeeded, failed } = tasks(world).get(text('taskId')) ?? refuse(404, '任务不存在')
    // Until then the counts are reported as 0, although the products are already in the showcase.
    const isDone = Date.now() >= startedAt + TASK_TAKES
    return {
      // 1 running, 2 finished.
      status: isDone ? 2 : 1,
      operation,
      succeed_count: isDone ? succeeded : 0,
      failed_count: isDone ? failed : 0,
      result_items: isDone ? [{ operation, failed_count: failed }] : [],
      created_at: dateTimeOf(startedAt),
    }
  },
} satisfies Answers
