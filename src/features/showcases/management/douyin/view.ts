import type { Query } from '@/runtime/types'

/** The tabs of the showcases. The back end and links use the same numbers. */
export enum ShowcaseTab { ALL = 0, UPGRADEABLE = 1, IDLE = 4, WHITE_LIST = 5 }

/** Products with a risk of lower commissions, or protected from it; for the first two tabs. */
export type RiskFilter = '' | 'reduced' | 'expire' | 'willReduce' | 'keepHigh'

export interface ShowcaseView {
  tab: ShowcaseTab
  risk: RiskFilter
  /** Products that could earn more are ticked at first; on their own tab they always are. */
  startsTicked?: boolean
}

export const showcaseTabs = [
  { tab: ShowcaseTab.ALL, label: '全部', total: 1, trackedAs: 'all' },
  { tab: ShowcaseTab.UPGRADEABLE, label: '可升级', total: 2, trackedAs: 'upgradeable' },
  { tab: ShowcaseTab.IDLE, label: '僵尸品', total: 5, trackedAs: 'zombie' },
  { tab: ShowcaseTab.WHITE_LIST, label: '白名单', total: 6, trackedAs: 'whitelist' },
] as const

/** `total`: the type of their count, when the back end counts them separately. */
export const riskChips: readonly { risk: RiskFilter, label: string, total?: number, tabs: readonly ShowcaseTab[] }[] = [
  { risk: 'reduced', label: '已降佣', total: 4, tabs: [ShowcaseTab.ALL, ShowcaseTab.UPGRADEABLE] },
  { risk: 'expire', label: '即将到期', total: 3, tabs: [ShowcaseTab.ALL, ShowcaseTab.UPGRADEABLE] },
  { risk: 'willReduce', label: '即将降佣', tabs: [ShowcaseTab.ALL, ShowcaseTab.UPGRADEABLE] },
  { risk: 'keepHigh', label: '高佣保持中', total: 7, tabs: [ShowcaseTab.ALL] },
]

/** The type of the back end's total for a view. */
export function totalTypeOf({ tab, risk }: ShowcaseView): number {
  return riskChips.find(chip => chip.risk === risk)?.total ?? showcaseTabs.find(entry => entry.tab === tab)!.total
}

export const riskFields = ({ tab, risk }: ShowcaseView) => ({
  only_high_rate: tab === ShowcaseTab.UPGRADEABLE,
  only_will_low_rate: risk === 'expire',
  only_reduced: risk === 'reduced',
  commission_reduce: risk === 'willReduce',
  only_keep_high_commission: risk === 'keepHigh',
})

/** Older links use tab numbers of their own for two of the risks. */
const linkedViews: Record<string, ShowcaseView> = {
  0: { tab: ShowcaseTab.ALL, risk: '' },
  1: { tab: ShowcaseTab.UPGRADEABLE, risk: '' },
  2: { tab: ShowcaseTab.ALL, risk: 'expire', startsTicked: true },
  3: { tab: ShowcaseTab.ALL, risk: 'reduced' },
  4: { tab: ShowcaseTab.IDLE, risk: '' },
  5: { tab: ShowcaseTab.WHITE_LIST, risk: '' },
}

/** Undefined for a link that names no view. */
export function linkedView({ tab = '', commission_reduce }: Query): ShowcaseView | undefined {
  const asked = /^\d+$/.test(tab) ? linkedViews[Number(tab)] : undefined
  return commission_reduce === 'true'
    ? { tab: asked?.tab === ShowcaseTab.UPGRADEABLE ? asked.tab : ShowcaseTab.ALL, risk: 'willReduce' }
    : asked
}
