/*
 * Answers requests about the product windows of accounts: counting and listing their products,
 * adding and removing them, and following such a change. Reads join accounts with their current
 * showcases and derive a product's source from its id, so the source is not stored. Changes are
 * turned into task items that carry their effect as a function and are handed to
 * startShowcaseTask. The result and log requests then look that task up by its id and work out the
 * state of its items at that moment.
 */
import type { Answers, Call } from '../../answers'
import type { Account } from '../../world/accounts'
import type { Goods } from '../../world/goods'
import type { TaskItem } from '../../world/showcase-tasks'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'
import { isDone, startShowcaseTask, statusOf, taskOf } from '../../world/showcase-tasks'
import { addToShowcase, removeFromShowcase, showcaseNow } from '../../world/showcases'
import { accountsOf } from '../people/accounts'

/**
 * These codes are stored with the task and its items, and come back as operation in the result and
 * the log.
 */
const ADD = 1
const REMOVE = 2

/** 1: from the operator's selection; 2: the account found it elsewhere. */
const sourceOf = (product: Goods) => randomOf(`window ${product.id}`).chance(0.2) ? 2 : 1
/** For some products from elsewhere the platform sends no data. */
const isUnknown = (product: Goods) => sourceOf(product) === 2 && product.shop.id % 4 === 0

/** Without chosen accounts, the windows of all accounts. */
function windows(call: Call): { account: Account, product: Goods }[] {
  // Only weixin_uid is read here, although an account in the request also has an opentalentid.
  const chosen = call.records('accounts').map(account => account.text('weixin_uid'))
  // Accounts are not checked for validity, so the windows of expired ones are not held back here.
  return accountsOf(call, 10)
    .filter(account => !chosen.length || chosen.includes(account.uid))
    .flatMap(account => showcaseNow(call.world, account).map(product => ({ account, product })))
    .filter(({ product }) => product.title.includes(call.text('q')))
}

/** Starts a task for authorised accounts; for others the answer says what is missing. */
function start(call: Call, operation: number, change: typeof addToShowcase) {
  // The whole list is resolved before startShowcaseTask is called. If one entry is refused, no
  // task is started for the others either.
  const accounts = accountsOf(call, 10)
  return startShowcaseTask(call.world, operation, call.records('list').map((wanted) => {
    // Either id may name the account. An entry that matches none goes to the first account; the
    // request is refused only when there is no account at all.
    const account = accounts.find(({ uid }) => [wanted.text('opentalentid'), wanted.text('weixin_uid')].includes(uid)) ?? accounts[0] ?? refuse(400, '请先添加视频号')
    // The product may be named by its own id or by its activity goods id.
    const product = goods.find(({ id, activityGoodsId }) => [id, activityGoodsId].includes(wanted.text('product_id'))) ?? refuse(400, '商品不存在')
    // The change is passed on as a function and not carried out here. An item without a reason
    // belongs to an account with validDays above 0.
    return { operation, account, product, effect: () => change(call.world, account, product), reason: account.validDays > 0 ? undefined : '未获得橱窗授权' }
  }))
}

const taskNamed = (call: Call, name: string) => taskOf(call.world, call.text(name)) ?? refuse(404, '任务不存在')
/**
 * The status is worked out on every call, so the same items can give other counts later.
 */
const countOf = (items: TaskItem[], status: number) => items.filter(item => statusOf(item) === status).length

// --- What they take --------------------------------------------------------------------------
const account = { opentalentid: id, weixin_uid: id }

/**
 * In the list, spreading false adds nothing, so an unknown product lacks title, cover and price
 * but keeps its ids, rate and amount. The amount treats bestRate as hundredths of a percent: price
 * 9900 at 2000 gives 1980. Totals and list both use sourceOf, so a count agrees with the list of
 * that status.
 */
export default {
  'POST /api/weixin_product_channel/v1/promotion/product_window_total': takes({ accounts: listOf(account), q: words }, call => ({
    total: [1, 2].map(status => ({ status, count: windows(call).filter(({ product }) => sourceOf(product) === status).length })),
  })),
  'POST /api/weixin_product_channel/v1/promotion/product_window_list': takes({ accounts: listOf(account), q: words, status: int, cursor: text, refresh: [1, 2] }, call => call.page(windows(call)
    .filter(({ product }) => sourceOf(product) === call.number('status'))
    .map(({ account, product }) => ({
      ...!isUnknown(product) && { title: product.title, cover: product.cover, price: product.price },
      commission_rate: product.bestRate * 100,
      commission_amount: Math.round(product.price * product.bestRate / 10_000),
      product_id: product.id,
      plan_id: '1',
      sub_item_id: product.activityGoodsId,
      product_window_id: `${account.id}-${product.id}`,
      opentalentid: account.uid,
      nickname: account.nickname,
      avatar: avatarOf(account.nickname),
      status: sourceOf(product),
    })))),
  'POST /api/weixin_product_channel/v1/promotion/add_product_window': takes({ list: listOf({ ...account, product_id: id, product_link: text }) }, call => start(call, ADD, addToShowcase)),
  'POST /api/weixin_product_channel/v1/promotion/remove_product_window': takes({ list: listOf({ ...account, product_id: id, product_window_id: id }) }, call => start(call, REMOVE, removeFromShowcase)),
  'GET /api/weixin_product_channel/v1/promotion/get_operate_product_window_result': takes({ taskId: id }, (call) => {
    // One unfinished item keeps the whole task at 1, while the counts already include the items
    // that are through. startedAt is in milliseconds and the answer in seconds.
    const { operation, items, startedAt } = taskNamed(call, 'taskId')
    return {
      status: items.every(isDone) ? 2 : 1,
      operation,
      succeed_count: countOf(items, 1),
      failed_count: countOf(items, 2),
      created_at: Math.floor(startedAt / 1000),
    }
  }),
  'GET /api/weixin_product_channel/v1/promotion/get_add_product_window_log': takes({ task_id: id, cursor: text, result: [1, 2] }, call => call.page(taskNamed(call, 'task_id').items
    .filter(item => statusOf(item) === call.number('result'))
    .map(item => ({
      cover: item.product.cover,
      title: item.product.title,
      avatar: avatarOf(item.account.nickname),
      nickname: item.account.nickname,
      operation: item.operation,
      result: statusOf(item),
      reason: item.reason ?? '',
    })))),
} satisfies Answers
