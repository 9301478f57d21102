import { shortYuan } from '@/core/figures/money'
import { UNKNOWN } from '@/core/figures/numbers'

/** What a project pays for one kind of work: yuan, or a share in percent. */
export interface PromotionTask {
  task_name: string
  price?: number
  isShare: boolean
}

/** At most two decimals, without zeros at the end. */
export const formatPriceNumber = (price: number): string => Number.isNaN(price) ? UNKNOWN : String(Number(price.toFixed(2)))

export const formatTaskPrice = ({ price, isShare }: PromotionTask): string =>
  price === undefined ? '0' : `${formatPriceNumber(price)}${isShare ? '%' : '元'}`

const highest = (tasks: readonly PromotionTask[]) => Math.max(...tasks.map(({ price }) => price ?? Number.NaN).filter(price => !Number.isNaN(price)))

/** The price that lists show for a project. */
export function projectPrice({ project_kind, price, tasks }: { project_kind: number, /** cents */ price: number, tasks?: readonly PromotionTask[] }): string {
  if (project_kind === 1)
    return '按付费分佣'
  if (!tasks)
    return price > 0 ? `¥${shortYuan(price)}` : '0'
  const amount = highest(tasks.filter(({ isShare }) => !isShare))
  if (Number.isFinite(amount))
    return `¥${formatPriceNumber(amount)}`
  const share = highest(tasks.filter(({ isShare }) => isShare))
  return Number.isFinite(share) ? `分成 ${formatPriceNumber(share)}%` : '0'
}
