import type { Account } from './accounts'
import type { Goods } from './goods'
import type { World } from './world'
import { perWorld } from './world'

export const REMOVE_ITEM = 3

/** What the back end does with one product of one account. */
export interface TaskStep {
  /** 1 adds, 3 removes, 2 and 7 bring it into the selection cart. */
  operation: number
  account: Account
  product: Goods
  /** What it does to the showcase, when it works. */
  effect?: () => void
  /** Why it can't work; an empty one is a failure too. */
  reason?: string
}
export interface TaskItem extends TaskStep { id: number, taskId: string, doneAt: number }
export interface Task { id: string, operation: number, startedAt: number, items: TaskItem[], retryTaskId: string }

export const fullShowcaseReasons = [
  '添加失败，橱窗商品数量已达1000上限',
  '商品添加失败，当前橱窗商品数量，已达到1000件',
  '当前橱窗添加商品数量已达上限1000个，请删除部分商品后重试',
]
/** In the outside platform's words. */
const reasons = [
  fullShowcaseReasons[0],
  '当前商品仅指定作者可带货，请更换其他商品进行带货',
  '服务打瞌睡了，请稍后再试',
  '账号存在违规行为，暂时不能添加该类目商品',
  fullShowcaseReasons[1],
  '商品当前已下架，用户不可购买',
  '添加橱窗接口调用失败',
  '系统繁忙，此时请开发者稍候再试',
  fullShowcaseReasons[2],
  '由于您当前的带货资质为个人资质，且当前商品被商家设定为「有开具发票能力的作者才可带货」，如需带货该商品，需升级为个体户或企业资质及修改发票设置为「支持开具佣金发票」',
  '内部错误',
  '系统内部错误，请重试',
  '网络不稳定，请稍后重试',
  '',
]

/** Removals need neither room nor the right to sell. */
const removalReasons = reasons.filter(reason => !/商品|添加/.test(reason!))

const memory = perWorld(() => ({ tasks: new Map<string, Task>(), items: 0, failures: 0 }))

export const tasksOf = (world: World): Task[] => [...memory(world).tasks.values()]
export const taskOf = (world: World, id: string): Task | undefined => memory(world).tasks.get(id)
export const isDone = (item: TaskItem): boolean => Date.now() >= item.doneAt
/** 0 running, 1 succeeded, 2 failed. */
export const statusOf = (item: TaskItem): number => !isDone(item) ? 0 : item.reason === undefined ? 1 : 2

/** A product takes half a second, many of them half a minute at most; of several, every fifth fails, each for the next reason. */
export function startShowcaseTask(world: World, operation: number, steps: TaskStep[]): { task_id: string } {
  const known = memory(world)
  const id = String(880_001 + known.tasks.size)
  const startedAt = Date.now()
  const pace = Math.min(500, 30_000 / steps.length)
  const items = steps.map((step, index) => {
    const ofItsKind = step.operation === REMOVE_ITEM ? removalReasons : reasons
    const fails = index % 5 === 3 ? ofItsKind[known.failures++ % ofItsKind.length] : undefined
    const reason = step.reason ?? fails
    if (reason === undefined)
      step.effect?.()
    return { ...step, reason, id: ++known.items, taskId: id, doneAt: startedAt + 500 + pace * (index + 1) }
  })
  known.tasks.set(id, { id, operation, startedAt, items, retryTaskId: '' })
  return { task_id: id }
}
