/*
 * Answers requests about the products an account has on its Kuaishou shelf: listing them by tab,
 * picking, taking off, upgrading, and following the tasks that do so. A product's listed state is
 * a choice made by hand or, without one, a draw seeded with the account and product. run decides
 * the outcome of a whole task at once and applies the successful changes immediately, but gives
 * the items a finishing time. Results and logs compare that time with the clock, so a task seems
 * to progress without a timer. On the first read of the tasks in a world, earlier ones are added
 * through the same run.
 */
import type { Answers, Call } from '../../answers'
import type { Account } from '../../world/accounts'
import type { Goods } from '../../world/goods'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, id, idOrNone, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'
import { addToShowcase, rateOf, showcaseNow, upgradableOf, upgradeInShowcase } from '../../world/showcases'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

const PLATFORM = 1

/** The codes of the lists. */
const RUNNING = 1
/**
 * The codes from here on are final outcomes stored in an item; RUNNING is only worked out from the
 * clock.
 */
const DONE = 2
/**
 * The product must be put on the shelf again by hand. Single results and the log treat this as
 * failed, while the batch result counts it separately.
 */
const LIST_AGAIN = 3
const FAILED = 4

interface Entry { account: Account, product: Goods }
/**
 * before is the rate ahead of the change, doneAt a time in milliseconds. outcome is fixed from the
 * start but must not be shown before doneAt, so read it through outcomeOf.
 */
interface Item extends Entry { before: number, doneAt: number, outcome: number, reason: string }
/**
 * at is the start in milliseconds and lies in the past for the earlier tasks.
 */
interface Task { id: string, at: number, isAdding: boolean, items: Item[] }

/**
 * tasks is filled by run; hasPast records that the earlier tasks have been added.
 */
const state = perWorld(() => ({
  /** Products that were listed (true) or taken off (false) by hand. */
  listed: new Map<string, boolean>(),
  tasks: new Map<string, Task>(),
  hasPast: false,
}))

/**
 * The key for the listed map and the seed for the draws. Changing its form would reshuffle which
 * products count as listed.
 */
const nameOf = ({ account, product }: Entry) => `${account.uid}-${product.id}`
/**
 * A stored false has to win over the draw, which ?? allows and || would not.
 */
const isListed = (call: Call, entry: Entry) => state(call.world).listed.get(nameOf(entry)) ?? randomOf(nameOf(entry)).chance(0.8)
/** The shop has taken it off sale, so it can't earn any more. */
const isDead = (call: Call, entry: Entry) => !isListed(call, entry) && randomOf(`dead ${nameOf(entry)}`).chance(0.2)
/**
 * This ignores whether the product is listed, so a product that is off the shelf can be upgradable
 * too.
 */
const isBetter = (call: Call, { account, product }: Entry) => upgradableOf(call.world, account).includes(product)

/**
 * Without uids the result is empty; here an empty list does not stand for all accounts.
 */
const shelvesOf = (call: Call, uids = call.list('kuaishou_uid')): Entry[] => accountsOf(call, PLATFORM)
  .filter(account => uids.includes(account.uid) && isValid(account))
  .flatMap(account => showcaseNow(call.world, account).map(product => ({ account, product })))

/**
 * Tabs 2 and 3 divide the shelf between them, and tab 1 is a part of tab 2.
 */
const tabs: Record<number, (call: Call, entry: Entry) => boolean> = {
  1: (call, entry) => isListed(call, entry) && isBetter(call, entry),
  2: isListed,
  3: (call, entry) => !isListed(call, entry),
}

// --- Tasks ------------------------------------------------------------------------------------

const reasons: Record<number, string> = {
  [LIST_AGAIN]: '商品升佣后未能自动上架，请到快手app重新上架',
  [FAILED]: '商家已关闭该推广计划，请更换其他商品',
}

/**
 * Creates a finished plan for all entries and returns the task's id. failure is the code that some
 * of the unsuccessful items get instead of FAILED; isAdding only marks the task for the log and
 * for transform.
 */
function run(call: Call, entries: Entry[], effect: (entry: Entry) => void, { at = Date.now(), isAdding = false, failure = FAILED } = {}) {
  if (!entries.length)
    refuse(400, '请选择商品')
  const { tasks } = state(call.world)
  // The ids stay unique because no task is removed from the map.
  const id = String(990_001 + tasks.size)
  // Long tasks go faster per item, so that they end within about 12.6 seconds: 10 entries take 400
  // ms each, while 60 take 200 ms each and the last is done after 600 + 59 * 200 = 12400 ms.
  const pace = Math.min(400, 12_000 / entries.length)
  const items = entries.map((entry, index) => {
    // Among valid accounts, every sixth item from index 4 on is unsuccessful: 4 and 16 are FAILED,
    // 10 and 22 get the failure code. Up to four valid entries therefore all succeed.
    const outcome = !isValid(entry.account) ? FAILED : index % 6 !== 4 ? DONE : index % 4 ? failure : FAILED
    // The old rate must be read before the effect runs, or an upgrade would show the new rate as
    // before.
    const item = { ...entry, before: rateOf(call.world, entry.account, entry.product), doneAt: at + 600 + pace * index, outcome, reason: reasons[outcome] ?? '' }
    // The change is made now, although the item still counts as running until doneAt.
    if (outcome === DONE)
      effect(entry)
    return item
  })
  tasks.set(id, { id, at, isAdding, items })
  return { task_id: id }
}

/** The tasks, including earlier upgrades after which some products must be listed again. */
function tasksOf(call: Call): Map<string, Task> {
  const known = state(call.world)
  // Read tasks through this function and not from the state directly, or the earlier ones may not
  // be there yet.
  if (!known.hasPast) {
    known.hasPast = true
    // Up to 120 goods for each valid account, one account after another. With a single account the
    // ranges starting at 120 and 160 are empty.
    const entries = accountsOf(call, PLATFORM).filter(isValid).flatMap(account => goods.slice(0, 120).map(product => ({ account, product })))
    // Users without an account or with few products have no earlier tasks.
    function past(days: number, some: Entry[], kind: { isAdding: true } | { failure: number }) {
      // run refuses an empty list, hence the check. The empty effect leaves showcases as they are,
      // and the past start makes the items finished at once.
      if (some.length)
        run(call, some, () => {}, { at: Date.now() - days * DAY, ...kind })
    }
    // Days ago, first entry and number of entries. A full 110 entries leave 9 products to be
    // listed again (indexes 10, 22, up to 106), 24 leave 2 and 14 leave 1.
    for (const [days, start, length] of [[1, 0, 110], [2, 120, 24], [5, 160, 14]] as const)
      past(days, entries.slice(start, start + length), { failure: LIST_AGAIN })
    // A quarter of a day is six hours ago.
    past(1 / 4, entries.slice(0, 30), { isAdding: true })
  }
  return known.tasks
}

/**
 * Reading the clock here lets an item change from running to its outcome without anything being
 * written.
 */
const outcomeOf = (item: Item) => Date.now() < item.doneAt ? RUNNING : item.outcome
const count = (items: Item[], ...outcomes: number[]) => items.filter(item => outcomes.includes(outcomeOf(item))).length
/**
 * Accepts one id, several, or both. Blank ids are skipped, an unknown one refuses the whole
 * request, and a repeated one brings its task twice.
 */
const asked = (call: Call) => [call.text('task_id'), ...call.list('task_ids')].filter(Boolean).map(id => tasksOf(call).get(id) ?? refuse(404, '任务不存在'))
/** 0 running, 1 succeeded, 2 failed. */
const resultOf = (item: Item) => ({ [RUNNING]: 0, [DONE]: 1 })[outcomeOf(item)] ?? 2

/** The products that a request names, each with its account. */
function named(call: Call): Entry[] {
  // Validity is not checked here; run gives items of invalid accounts the outcome FAILED.
  const accounts = accountsOf(call, PLATFORM)
  // Pairs with an unknown account or product are left out silently. If none remains, run refuses
  // the request.
  return call.records('item').flatMap((item) => {
    const account = accounts.find(({ uid }) => uid === item.text('kuaishou_uid'))
    const product = goods.find(({ id }) => id === item.text('product_id'))
    return account && product ? [{ account, product }] : []
  })
}

// --- What they take --------------------------------------------------------------------------
const item = { product_id: id, kuaishou_uid: id }

/**
 * An upgrade with all set takes tab 1 of the given accounts instead of the named items. In the
 * log, a tab other than 0 selects by outcome code and takes precedence over failed.
 */
export default {
  'POST /api/kuaishou_product_channel/v1/selection/shelf_item_list': takes({ kuaishou_uid: listOf(id), tab: int, q: words, cursor: text, page_size: int }, (call) => {
    const all = shelvesOf(call)
    // A tab without an entry in the table gives an empty list.
    const inTab = (tab: number) => all.filter(entry => tabs[tab]?.(call, entry))
    // A title needs to contain the search text, while an id has to match it exactly.
    const isSought = ({ product }: Entry) => product.title.includes(call.text('q')) || product.id === call.text('q')
    return {
      ...call.page(inTab(call.number('tab')).filter(isSought).map(entry => ({
        kuaishou_uid: entry.account.uid,
        nickname: entry.account.nickname,
        avatar: avatarOf(entry.account.nickname),
        product_id: entry.product.id,
        activity_id: `9${entry.product.activityGoodsId}`,
        pre_activity_id: 0,
        title: entry.product.title,
        cover: entry.product.cover,
        price: entry.product.price,
        sold_count_30d: Math.round(entry.product.sales / 4),
        commission_rate: isDead(call, entry) ? 0 : rateOf(call.world, entry.account, entry.product),
        platform_commission_rate: entry.product.bestRate,
        is_online: isListed(call, entry) ? 1 : 2,
        can_upgrade: isBetter(call, entry),
      }))),
      // The totals ignore the search.
      total: { upgradeable_count: inTab(1).length, online_count: inTab(2).length, offline_count: inTab(3).length },
    }
  }),

  'POST /api/kuaishou_product_channel/v1/selection/pick': takes({ item: listOf({ ...item, 'activity_id?': idOrNone, 'pre_activity_id?': idOrNone }) }, call => run(call, named(call), (entry) => {
    addToShowcase(call.world, entry.account, entry.product)
    // Without this, a product taken off earlier, or one whose draw says unlisted, would stay off
    // the shelf after being picked.
    state(call.world).listed.set(nameOf(entry), true)
  }, { isAdding: true })),
  'POST /api/kuaishou_product_channel/v1/selection/offline': takes({ item: listOf(item) }, call => run(call, named(call), entry => state(call.world).listed.set(nameOf(entry), false))),
  'POST /api/kuaishou_product_channel/v1/selection/upgrade': takes({ all: flag, item: listOf({ ...item, activity_id: idOrNone, pre_activity_id: idOrNone }), kuaishou_uid: listOf(id) }, call => run(
    call,
    call.text('all') === 'true' ? shelvesOf(call).filter(entry => tabs[1]!(call, entry)) : named(call),
    ({ account, product }) => upgradeInShowcase(call.world, account, product),
    { failure: LIST_AGAIN },
  )),

  'GET /api/kuaishou_product_channel/v1/selection/pick_result': takes({ task_id: id }, (call) => {
    const [{ items, at }] = asked(call) as [Task]
    // Products to be listed again are part of failed_count here.
    return { status: count(items, RUNNING) ? 1 : 2, succeed_count: count(items, DONE), failed_count: count(items, LIST_AGAIN, FAILED), created_at: Math.floor(at / 1000) }
  }),
  'POST /api/kuaishou_product_channel/v1/selection/pick_result_batch': takes({ task_ids: listOf(id) }, (call) => {
    // An item has exactly one outcome at a time, so normally the four counts below add up to
    // total_count.
    const items = asked(call).flatMap(task => task.items)
    return {
      succeed_count: count(items, DONE),
      failed_count: count(items, FAILED),
      need_recover_count: count(items, LIST_AGAIN),
      processing_count: count(items, RUNNING),
      total_count: items.length,
    }
  }),
  'POST /api/kuaishou_product_channel/v1/selection/pick_log': takes({ task_id: text, 'task_ids?': listOf(id), cursor: text, failed: [0, 1], 'tab?': int, 'page_size?': int }, call => call.page(asked(call).flatMap(task => task.items
    .filter(item => call.number('tab') ? outcomeOf(item) === call.number('tab') : !call.number('failed') || resultOf(item) === 2)
    .map(item => ({
      task_id: task.id,
      kuaishou_uid: item.account.uid,
      nickname: item.account.nickname,
      avatar: avatarOf(item.account.nickname),
      product_id: item.product.id,
      title: item.product.title,
      cover: item.product.cover,
      before_commission_rate: item.before,
      commission_rate: item.product.bestRate,
      opt: task.isAdding ? 1 : 2,
      result: resultOf(item),
      reason: outcomeOf(item) === RUNNING ? '' : item.reason,
    }))))),
  'POST /api/kuaishou_product_channel/v1/selection/need_recover_task_list': takes({ cursor: '', page_size: int }, call => call.page([...tasksOf(call).values()]
    .filter(({ items }) => count(items, LIST_AGAIN) > 0)
    .sort((a, b) => b.at - a.at)
    .map(({ id, at, items }) => ({
      task_id: id,
      kuaishou_uid: items[0]!.account.uid,
      nickname: items[0]!.account.nickname,
      avatar: avatarOf(items[0]!.account.nickname),
      task_at: Math.floor(at / 1000),
      need_recover_count: count(items, LIST_AGAIN),
      cover: items.filter(item => outcomeOf(item) === LIST_AGAIN).map(({ product }) => product.cover),
    })))),
  /** A printed code contains the id of a task's record; here it always means the last task that added products. */
  'GET /api/kuaishou_product_channel/v1/selection/transform': takes({ id }, call => ({ task_id: [...tasksOf(call).values()].findLast(({ isAdding }) => isAdding)?.id })),
} satisfies Answers
