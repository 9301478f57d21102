import type { LatestAnswer } from '@/ui/loading/latest-answer'
import { formatCentsText } from '@/core/figures/money'

export const MASK = '******'

/** The answer, or undefined when it belongs to other days or another category. While the same data is reloaded, the old answer stays. */
export const known = <T>({ answer, outdated, failure }: LatestAnswer<T>): T | undefined =>
  outdated.value || failure.value ? undefined : answer.value

export const yuan = (cents: string | undefined, hidden: boolean, grouped = true): string =>
  hidden ? MASK : formatCentsText(cents, grouped)
