import type { LatestAnswer } from '@/ui/loading/latest-answer'
import { formatCentsText } from '@/core/figures/money'

export const MASK = '******'

/** What a card knows now: an amount of other days, or of another category, is none. It stays while it is only asked for again. */
export const known = <T>({ answer, outdated, failure }: LatestAnswer<T>): T | undefined =>
  outdated.value || failure.value ? undefined : answer.value

export const yuan = (cents: string | undefined, hidden: boolean, grouped = true): string =>
  hidden ? MASK : formatCentsText(cents, grouped)
