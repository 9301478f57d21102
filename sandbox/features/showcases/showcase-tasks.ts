/*
 * Answers the requests about showcase tasks: upgrading products, following a task and its items,
 * retrying failures, and reading or setting a company's switches. New tasks come from
 * startShowcaseTask, which takes steps that name an operation, an account and a product, some with
 * an effect that changes the showcase. The reading handlers find a task in the world and work out
 * its status from its items at that moment, so clients see progress by asking again. Tasks keep
 * their start in milliseconds, while the bounds of the task list come in seconds, with the end
 * second included.
 */
import type { Answers, Call } from '../../answers'
import type { Task, TaskItem } from '../../world/showcase-tasks'
import type { World } from '../../world/world'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, id, int, listOf, num, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { fullShowcaseReasons, isDone, startShowcaseTask, statusOf, taskOf, tasksOf } from '../../world/showcase-tasks'
import { idleOf, rateOf, upgradableOf, upgradeInShowcase } from '../../world/showcases'
import { dateTimeOf } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

/**
 * Operation of the task as a whole; the steps inside it carry ADD_ITEM or CART_ITEM instead.
 */
const MANUAL_UPGRADE = 3
const ADD_ITEM = 1
const CART_ITEM = 7

/**
 * An unknown id ends the request with a 404, so callers can destructure the result without a
 * check. The batch handlers use taskOf directly, because there an unknown id is skipped.
 */
const taskNamed = (world: World, id: string): Task => taskOf(world, id) ?? refuse(404, '任务不存在')
const countOf = (items: TaskItem[], status: number) => items.filter(item => statusOf(item) === status).length

/**
 * An item can carry a reason from the start, as one for an account with lapsed authorization does,
 * so the reason is held back until the item is done. An add step shows the best rate as its
 * commission, while other operations show the rate the account has now. The item's taskId must
 * belong to a task of this world, as the lookup of its start time isn't checked.
 */
function itemOf(world: World, item: TaskItem) {
  const { product, account, taskId } = item
  return {
    id: item.id,
    task_id: taskId,
    operation: item.operation,
    status: statusOf(item),
    reason: isDone(item) ? item.reason ?? '' : '',
    created_at: dateTimeOf(taskOf(world, taskId)!.startedAt),
    product: {
      product_id: product.id,
      activity_goods_id: product.activityGoodsId,
      title: product.title,
      cover: product.cover,
      commission_rate: item.operation === ADD_ITEM ? product.bestRate : rateOf(world, account, product),
      origin_commission_rate: product.rate,
      ad_commission_rate: product.adRate,
    },
    author: { avatar: avatarOf(account.nickname), nickname: account.nickname },
  }
}

/** Replaces products with better paid ones, and adds them to the selection cart if requested. */
function upgrade(call: Call, isWanted: (accountUid: string, productId: string) => boolean) {
  const { world } = call
  // Each wanted product gives an add step, followed by a cart step if add_card is 'true', so three
  // products with the cart make six steps. The effect is only handed over here, not run, and the
  // cart step has none. Ids that can't be upgraded drop out silently, since the search starts from
  // upgradableOf and not from the request.
  const steps = accountsOf(call, 8).filter(isValid).flatMap(account => upgradableOf(world, account)
    .filter(product => isWanted(account.uid, product.id))
    .flatMap(product => [
      { operation: ADD_ITEM, account, product, effect: () => upgradeInShowcase(world, account, product) },
      ...call.text('add_card') === 'true' ? [{ operation: CART_ITEM, account, product }] : [],
    ]))
  // A task without items would pass every(isDone) and read as finished at once, so none is
  // started.
  return steps.length ? startShowcaseTask(world, MANUAL_UPGRADE, steps) : refuse(400, '没有可升级的商品')
}

/**
 * Recognizes a full showcase by the exact text of the reason, whether or not the item is done yet;
 * callers that need finished items must check that themselves.
 */
const lacksRoom = (item: TaskItem) => fullShowcaseReasons.includes(item.reason ?? '')

/**
 * Holds only the companies that have changed a switch; the others read the defaults below.
 */
const switches = perWorld(() => new Map<number, Record<string, number>>())
/** 1 on, 2 off. Each company has its own. */
const switchesOf = ({ world, user }: Call) => switches(world).get(user.company_id)
  ?? { auto_commission_open: 2, auto_clean_status: 2, one_click_upgrade_display_status: 1 }
/**
 * The name serves both as the request field and as the stored key, so the two must be spelled
 * alike. The first change also stores the defaults of the other switches: turning
 * auto_clean_status on leaves 2, 1 and 1.
 */
function turn(call: Call, name: string) {
  switches(call.world).set(call.user.company_id, { ...switchesOf(call), [name]: call.number(name) })
  return {}
}

// --- What they take --------------------------------------------------------------------------
const item = { product_id: id, author_id: id }

export default {
  'GET /api/store/v1/task/get': takes({ taskId: id }, ({ world, text }) => {
    const { operation, startedAt, items } = taskNamed(world, text('taskId'))
    return {
      // 1 running, 2 finished.
      status: items.every(isDone) ? 2 : 1,
      operation,
      succeed_count: countOf(items, 1),
      failed_count: countOf(items, 2),
      result_items: [...new Set(items.map(item => item.operation))].map((operation) => {
        // There is one entry for each operation, in the order of first appearance, as a Set keeps
        // it. Three upgraded products that also went into the cart give two entries of at most 3,
        // while the totals above reach 6.
        const ofKind = items.filter(item => item.operation === operation)
        return { operation, succeed_count: countOf(ofKind, 1), failed_count: countOf(ofKind, 2) }
      }),
      created_at: dateTimeOf(startedAt),
    }
  }),
  'GET /api/store/v1/task/operation_goods_count': takes({ task_id: id }, ({ world, text }) => ({
    // What is also put into the cart counts once.
    count: new Set(taskNamed(world, text('task_id')).items.map(({ account, product }) => `${account.uid} ${product.id}`)).size,
  })),
  'GET /api/store/v1/task/items': takes({ task_id: id, cursor: text, keyword_type: text, keyword: words, 'is_failed?': ['', 0, 1], 'is_success?': ['', 0, 1], page_size: int, 'type?': int }, ({ world, text, number, page }) => page(taskNamed(world, text('task_id')).items
    .filter((item) => {
      // Without either flag all items pass. With both set, items that have neither succeeded nor
      // failed still drop out.
      const [failed, succeeded] = [number('is_failed'), number('is_success')]
      return (!failed && !succeeded) || (failed && statusOf(item) === 2) || (succeeded && statusOf(item) === 1)
    })
    .map(item => itemOf(world, item)))),
  /** Tasks of one kind or from some days, the latest first. */
  'GET /api/store/v1/task/list': takes({ cursor: text, page_size: int, start_time: ['', int], end_time: ['', int], operation: ['', int] }, ({ world, text, number, page }) => page(tasksOf(world)
    .filter(({ operation, startedAt }) => (!text('operation') || operation === number('operation'))
      && (!text('start_time') || startedAt >= number('start_time') * 1000)
      && (!text('end_time') || startedAt < (number('end_time') + 1) * 1000))
    .reverse()
    .map(({ id, operation, startedAt, items }) => ({ task_id: id, operation, status: items.every(isDone) ? 2 : 1, created_at: dateTimeOf(startedAt) })))),
  'GET /api/store/v1/task/transform': takes({ id }, ({ text }) => ({ task_id: text('id') })),
  'POST /api/store/v1/task/batch_items': takes({ task_id: listOf(id), status: [0, 1, 2], cursor: text, page_size: int }, ({ world, list, number, page }) => page(list('task_id')
    .flatMap(id => taskOf(world, id)?.items ?? [])
    .filter(item => statusOf(item) === number('status'))
    .map(item => itemOf(world, item)))),
  'POST /api/store/v1/task/batch_items_total': takes({ task_id: listOf(id) }, ({ world, list }) => {
    // Unknown task ids contribute nothing, so one of them doesn't spoil the counts of the others.
    const items = list('task_id').flatMap(id => taskOf(world, id)?.items ?? [])
    // The counts carry no label: their position is the status, so the order 0, 1, 2 must stay.
    return { total: [0, 1, 2].map(status => ({ count: countOf(items, status) })) }
  }),
  'POST /api/store/v1/task/items_retry': takes({ task_id: id, item_id: id }, ({ world, text, number }) => {
    const item = taskNamed(world, text('task_id')).items.find(({ id }) => id === number('item_id')) ?? refuse(404, '商品不存在')
    // Once the reason is gone, lacksRoom no longer picks this item for a clean retry.
    item.reason = undefined
    // Runs within the request and starts no new task. Cart steps have no effect, so for them only
    // the reason is cleared.
    item.effect?.()
    return { status: 0, reason: '' }
  }),

  'POST /api/douyin_product/v1/xpininstitutionactivitypromontion/similar_product': takes({ product_id: id, commission_rate: [num, text] }, ({ text }) => {
    // For an unknown id this is undefined, which no category id equals, so the list comes back
    // empty instead of the request failing.
    const like = goods.find(({ id }) => id === text('product_id'))
    return { list: goods.filter(product => product !== like && product.category.id === like?.category.id).slice(0, 8).map(goodsRecord) }
  }),

  'GET /api/store/v1/store/task_clean_retry_overview': takes({ source_task_id: id }, ({ world, text }) => {
    const { items, operation, retryTaskId } = taskNamed(world, text('source_task_id'))
    const failed = items.filter(lacksRoom)
    // The retry is offered once: after the whole task is done, if something failed for lack of
    // room and no retry was started. Five such items in two accounts give a product count of 5 and
    // an account count of 2; accounts are told apart by object identity.
    return {
      show: items.every(isDone) && failed.length > 0 && !retryTaskId,
      retry_product_count: failed.length,
      account_count: new Set(failed.map(item => item.account)).size,
      operation,
      task_id: retryTaskId,
    }
  }),
  'POST /api/store/v1/store/submit_task_clean_retry': takes({ source_task_id: id }, ({ world, text }) => {
    const task = taskNamed(world, text('source_task_id'))
    // Each step leaves its old reason behind, so the new task doesn't begin with the failure text
    // of the last one. The effect goes along, so the retry does the same work.
    const again = startShowcaseTask(world, task.operation, task.items.filter(lacksRoom).map(({ reason, ...step }) => step))
    // This link withdraws the offer in the overview handler and gives it the id of the retry to
    // show.
    task.retryTaskId = again.task_id
    return again
  }),

  'POST /api/store/v1/store/replace': takes({ add_card: flag, 'is_all?': flag, 'item?': listOf(item), 'exclude_item?': listOf(item), 'author_id?': listOf(id), 'keep_high_commission?': flag }, (call) => {
    // The account comes first and the product second; the lookups below build their keys in the
    // same order.
    const pair = (item: { text: (name: string) => string }) => `${item.text('author_id')} ${item.text('product_id')}`
    const [items, excluded] = ['item', 'exclude_item'].map(name => new Set(call.records(name).map(pair)))
    const authors = call.list('author_id')
    // With is_all everything upgradable is wanted except the excluded pairs, and a filled
    // author_id list narrows that to its accounts. Without it only the listed pairs count, and
    // author_id is ignored.
    return upgrade(call, (author, product) => call.text('is_all') === 'true'
      ? !excluded!.has(`${author} ${product}`) && (!authors.length || authors.includes(author))
      : items!.has(`${author} ${product}`))
  }),
  'POST /api/store/v1/store/author_replace': takes({ author_id: listOf(id), add_card: flag }, call => upgrade(call, author => call.list('author_id').includes(author))),
  'GET /api/store/v1/store/get_suggest_clean_pop': call => ({
    list: accountsOf(call, 8).filter(isValid).flatMap(account => idleOf(call.world, account)
      .map(product => ({ product_id: product.id, author_id: account.uid, title: product.title, cover: product.cover }))),
  }),
  'GET /api/store/v1/store/get_base_config': switchesOf,
  'POST /api/store/v1/store/company_auto_commission_switch': takes({ auto_commission_open: [1, 2] }, call => turn(call, 'auto_commission_open')),
  'POST /api/store/v1/store/auto_clean_switch': takes({ auto_clean_status: [1, 2], position: ['store', 'guide'] }, call => turn(call, 'auto_clean_status')),
  'POST /api/store/v1/store/update_base_config': takes({ one_click_upgrade_display_status: [1, 2] }, call => turn(call, 'one_click_upgrade_display_status')),
  'POST /api/store/v1/log/save': takes({ event: text, 'flag?': [0, 1, 2, 3, 4, 5, 6] }, () => ({})),
} satisfies Answers
