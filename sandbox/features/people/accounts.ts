/*
 * Decides which accounts a user sees and whether an account's authorisation is still valid, and
 * answers the account list built on both. `accountsOf` and `isValid` are shared with the other
 * account features, so a change to either reaches their lists, pickers and look-ups by id. The
 * list endpoint filters by state, shapes the records, adds the slicer fields of each account and
 * then takes the requested page.
 */
import type { Answers, Call } from '../../answers'
import type { Account, PlatformId } from '../../world/accounts'
import type { SliceApplication } from '../../world/slices'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { idOrNone, int, text, words } from '../../takes'
import { visibleTo } from '../../world/sales'
import { applicationFor, sliceStates } from '../../world/slices'
import { DAY } from '../../world/time'

/** The accounts that the user sees on a platform, the largest first. */
export function accountsOf(call: Pick<Call, 'world' | 'user'>, platform: PlatformId): Account[] {
  // An account without an operator is judged by its former one, so it remains visible to those who
  // could see it before. The filter makes a new array, which keeps the sort from reordering the
  // world's own list.
  const isVisible = visibleTo(call)
  return call.world.accounts
    .filter(account => account.platform === platform && isVisible(account.operator || account.formerOperator || 0))
    .sort((a, b) => b.followers - a.followers)
}

/**
 * Zero days left already counts as expired, and so does a negative number.
 */
export const isValid = (account: Account): boolean => account.validDays > 0
/** 1 authorised, 2 no longer. */
const authStateOf = (account: Account) => isValid(account) ? 1 : 2
/**
 * In seconds, counted from the moment of the request. With negative `validDays` it lies in the
 * past.
 */
const endOf = (account: Account) => Math.floor((Date.now() + account.validDays * DAY) / 1000)
/**
 * 9999 stays "9999", 10000 becomes "1.0w" and 12345 becomes "1.2w".
 */
const countText = (count: number) => count < 10_000 ? String(count) : `${(count / 10_000).toFixed(1)}w`

/** Filters by the requested state; "", "-1" and 0 ask for all. */
const inState = (accounts: Account[], state: number) => state > 0 ? accounts.filter(account => authStateOf(account) === state) : accounts

/**
 * The app gets 4 for a cooperating slicer; other states go out with their own number. Without an
 * application there is no `koc_status` at all.
 */
const slicerFields = (application?: SliceApplication) => application
  ? { is_koc: 1, koc_status: application.state === sliceStates.cooperated ? 4 : application.state, koc_auth_type: 1, quota_desc: '' }
  : { is_koc: 0, quota_desc: '可授权1位' }

/**
 * The state filter has to run before `call.page`; otherwise the pages would be cut from accounts
 * that the user filtered out.
 */
export default {
  'GET /zevo/account/v1/jingxuan/account_list': takes({ page: int, 'paginate?': int, 'is_koc_list?': '1', 'open_auth_status?': int, 'word_type?': 'nick_name', 'can_replace?': [0, 1], 'word?': words, 'user_id?': idOrNone, 'order?': text, 'label?': idOrNone }, call => call.page(inState(accountsOf(call, 8), call.number('open_auth_status')).map(account => ({
    site_info_id: account.id,
    author_id: account.uid,
    nick_name: account.nickname,
    remark: account.remark,
    avatar_url: avatarOf(account.nickname),
    level: account.level,
    follower_count: account.followers,
    format_follower_count: countText(account.followers),
    auth_status: authStateOf(account),
    open_expires_in: isValid(account) ? endOf(account) : 0,
    is_expires3: isValid(account) ? 0 : 1,
    ...slicerFields(applicationFor(call.world, account)),
  })))),
} satisfies Answers
