import type { getStoreTask } from '@/trade/showcases/showcase'
import { todayText } from '@/core/figures/dates'
import { storage } from '@/phone/storage'

interface Counts { succeed_count: number, failed_count: number }
export type Report = Omit<Awaited<ReturnType<typeof getStoreTask>>, 'status'> & { taskId: string }

export interface Outcome {
  taskId: string
  succeeded: number
  failed: number
  /** The results for showcases and selection carts; undefined when the task didn't include them. */
  showcase?: Counts
  cart?: Counts
  /** The user's showcases have goods that could earn more. */
  hasUpgrades: boolean
}

const [SHOWCASE, CART] = [1, 2]

export function outcomeOf({ taskId, succeed_count, failed_count, result_items }: Report, hasUpgrades: boolean): Outcome {
  const part = (operation: number) => result_items.find(item => item.operation === operation)
  return {
    taskId,
    succeeded: succeed_count,
    failed: Math.max(failed_count, ...result_items.map(item => item.failed_count)),
    showcase: part(SHOWCASE),
    cart: part(CART),
    hasUpgrades,
  }
}

export const isPlainSuccess = ({ succeeded, failed, hasUpgrades }: Outcome): boolean => succeeded > 0 && !failed && !hasUpgrades

/** False for the rest of a day on which the user has muted upgrade prompts. */
export const isUpgradeOffered = ({ failed, hasUpgrades }: Outcome): boolean =>
  hasUpgrades && !failed && storage.get('not_show_commission_up') !== todayText()
