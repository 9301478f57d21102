import { ShowcaseTaskOperation } from './showcase-task-store'

/** The operation on one product; its codes differ from those of tasks. */
export enum TaskItemOperation {
  ADD = 1,
  SYNC_TO_CART = 2,
  REMOVE = 3,
  SYNC_TO_CART_TOO = 7,
}

/** The totals of several tasks come in the same order. */
export enum TaskItemStatus { RUNNING, SUCCEEDED, FAILED }

const addedBy: Record<number, string> = {
  [ShowcaseTaskOperation.ADD]: '添加橱窗',
  [ShowcaseTaskOperation.AUTO_UPGRADE]: '自动升级',
  [ShowcaseTaskOperation.MANUAL_UPGRADE]: '手动升级',
  [ShowcaseTaskOperation.PIN]: '商品置顶',
}
const otherSteps: Record<number, string> = {
  [TaskItemOperation.REMOVE]: '商品删除',
  [TaskItemOperation.SYNC_TO_CART]: '同步选品车',
  [TaskItemOperation.SYNC_TO_CART_TOO]: '同步选品车',
}

/** The name of an item's step: adding is named after the task's purpose, other steps have fixed names. */
export const itemOperationName = (task: number, item: number): string =>
  (item === TaskItemOperation.ADD ? addedBy[task] : otherSteps[item]) ?? ''

/** The titles of finished tasks. */
const taskTitles: Record<number, string> = {
  [ShowcaseTaskOperation.ADD]: '添加橱窗',
  [ShowcaseTaskOperation.AUTO_UPGRADE]: '橱窗升佣',
  [ShowcaseTaskOperation.MANUAL_UPGRADE]: '橱窗升佣',
  [ShowcaseTaskOperation.PIN]: '添加选品车',
  [ShowcaseTaskOperation.REMOVE]: '删除橱窗商品',
  [ShowcaseTaskOperation.HIDE]: '隐藏橱窗商品',
  [ShowcaseTaskOperation.ADD_TO_CART]: '添加抖音选品车',
}
export const taskTitle = (task: number): string => taskTitles[task] ?? ''

export const isUpgrade = (task: number): boolean =>
  task === ShowcaseTaskOperation.AUTO_UPGRADE || task === ShowcaseTaskOperation.MANUAL_UPGRADE

/** Tasks that may fail because a showcase is full can be retried after a clean-up. */
export const mayLackRoom = (task: number): boolean =>
  task === ShowcaseTaskOperation.ADD || task === ShowcaseTaskOperation.MANUAL_UPGRADE

/** The back end sends the reason of a failure only as a text, so the text decides the next step. */
const nextSteps = {
  makeRoom: [
    '添加失败，橱窗商品数量已达1000上限',
    '商品添加失败，当前橱窗商品数量，已达到1000件',
    '当前橱窗添加商品数量已达上限1000个，请删除部分商品后重试',
  ],
  retry: [
    '服务打瞌睡了，请稍后再试',
    '添加橱窗接口调用失败',
    '系统繁忙，此时请开发者稍候再试',
    '内部错误',
    '系统内部错误，请重试',
    '网络不稳定，请稍后重试',
  ],
}
export type NextStep = keyof typeof nextSteps | 'askService'
export const nextStepFor = (reason: string): NextStep =>
  (Object.keys(nextSteps) as (keyof typeof nextSteps)[]).find(step => nextSteps[step].includes(reason)) ?? 'askService'

const notForEverybody = [
  '当前商品仅指定作者可带货，请更换其他商品进行带货',
  '由于您当前的带货资质为个人资质，且当前商品被商家设定为「有开具发票能力的作者才可带货」，如需带货该商品，需升级为个体户或企业资质及修改发票设置为「支持开具佣金发票」',
  '商品当前已下架，用户不可购买',
]
/** The account may not sell this product, but perhaps a similar one. */
export const wantsSimilarGoods = (reason: string): boolean => notForEverybody.includes(reason)
