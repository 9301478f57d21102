import type { DouyinAccount } from '@/trade/accounts/accounts'
import { formatWanCount } from '@/core/figures/numbers'

/** Why an account can't be chosen. */
export type Obstacle = 'unauthorised' | 'full' | 'limited' | 'incomplete' | 'unmet'

export interface AccountPickerRow {
  /** 0 in lists that know only the accounts' author ids. */
  site_info_id: number
  author_id: string
  name: string
  avatar: string
  level: number
  followers: string
  /** Earns coins on top of its commissions. */
  isRewarded: boolean
  obstacle?: Obstacle
  /** A short text at the row's end, such as the remaining quota. */
  note?: string
}

/** 18234 → "1.82W". */
export const followersText = (count?: number, decimals?: number): string => formatWanCount(count, decimals).replace('w', 'W')

export const hasAuthor = (id = ''): boolean => Number(id) > 0

/** Tells accounts apart. */
export const rowKey = ({ site_info_id, author_id }: AccountPickerRow): string | number => site_info_id || author_id

const none: ReadonlySet<string> = new Set()

/** For pickers whose limited accounts can be completed at once, without an explanation first. */
export const completable = <Row extends AccountPickerRow>(row: Row): Row => row.obstacle === 'limited' ? { ...row, obstacle: 'incomplete' } : row

/** `full`: authors whose showcase is full; `rewarded`: authors who earn extra coins. */
export function accountRow(account: DouyinAccount, full = none, rewarded = none): AccountPickerRow {
  const { site_info_id = 0, author_id = '', auth_status, nick_name = '', avatar_url = '', level = 0, follower_count, format_follower_count = '0' } = account
  return {
    site_info_id,
    author_id,
    name: nick_name,
    avatar: avatar_url,
    level,
    followers: follower_count === undefined ? format_follower_count : followersText(follower_count),
    isRewarded: rewarded.has(author_id),
    obstacle: auth_status !== 1 ? 'unauthorised' : full.has(author_id) ? 'full' : hasAuthor(author_id) ? undefined : 'limited',
  }
}
