import { useUserStore } from '@/trade/people/user'

const isCommission = (label: string) => label.includes('佣金')

/** Whether the user may see commissions. */
export const seesCommission = (): boolean => useUserStore().brokerage_off === 1

/** Leaves out all texts about commissions for users who may not see them. */
export function visibleLabels<T extends object>(items: readonly T[], labelOf: (item: T) => string, isHidden: (item: T) => boolean = () => false): T[] {
  return seesCommission() ? [...items] : items.filter(item => !isCommission(labelOf(item)) && !isHidden(item))
}
