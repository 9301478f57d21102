import type { RankKind } from './platforms/platform'
import type { Question } from './subject'
import { PlatformId } from '@/trade/platforms/platforms'

interface RankTab {
  label: string
  kind: RankKind
  /** Head of the first column. */
  lead: string
  platforms: PlatformId[]
  subjects: Question['subject'][]
  /** The roles that may see it; all by default. */
  roles?: number[]
}

const { KUAISHOU, DOUYIN, TAOBAO, WEIXIN } = PlatformId

export const RANK_TABS: RankTab[] = [
  { label: '时段明细', kind: 'time', lead: '时间', platforms: [DOUYIN], subjects: ['goods', 'account', 'shop', 'user', 'group'] },
  { label: '出单商品', kind: 'goods', lead: '商品', platforms: [KUAISHOU, DOUYIN, TAOBAO, WEIXIN], subjects: ['account', 'shop', 'user', 'group'] },
  { label: '出单账号', kind: 'account', lead: '账号', platforms: [KUAISHOU, DOUYIN, WEIXIN], subjects: ['goods', 'shop', 'user', 'group'] },
  { label: '出单推广位', kind: 'account', lead: '账号', platforms: [TAOBAO], subjects: ['goods', 'shop', 'user'] },
  { label: '出单员工', kind: 'user', lead: '员工', platforms: [KUAISHOU, DOUYIN, TAOBAO, WEIXIN], subjects: ['goods', 'shop', 'group'], roles: [2, 3] },
]

/** What the subject's orders can be broken down by. Hours and days need a range. */
export const rankTabs = (platformId: number, { subject, filter }: Question, role: number): RankTab[] => RANK_TABS.filter(tab =>
  tab.platforms.includes(platformId)
  && tab.subjects.includes(subject)
  && (!tab.roles || tab.roles.includes(role))
  && (tab.kind !== 'time' || !!filter.start_date))
