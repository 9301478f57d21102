/*
 * Loads one promotion account in the form its page shows. A Douyin account with a valid site id is
 * read by that id first; others are read by platform and account id. Accounts of platforms that
 * aren't local are synchronised before their detail is requested. The scope is settled at the
 * start and checked again before an account is returned, because it may change during a request.
 */
import type { AccountForm } from './account-form'
import { isAccepted } from '@/core/requests/refusal'
import { getJingxuanAccountDetail } from '@/trade/accounts/accounts'
import { PromotionPlatform } from '../codes'
import { isPositiveId64 } from '../ids'
import { syncPromotionAccount } from './operations'
import { fromDouyin, getPromotionAccountDetail, isLocalAccountPlatform } from './platform-accounts'
import { assertScope, scopeFor } from './scope'

/** An account as its page shows it. */
export interface ShownAccount {
  scope: string
  /**
   * Empty for a Douyin account that has no such id yet; `notice` then gives the reason.
   */
  account_id: string
  base: AccountForm
  /** The number of fans as the platform formats it. */
  fans: string
  /** The picture of its homepage; undefined while the traffic business doesn't have the account. */
  snap?: string
  /** Why `snap` is undefined; empty otherwise. */
  notice: string
  needs_profile_completion: boolean
  /** Douyin gives no access any more. */
  isExpired: boolean
}

const EXPIRED = 2
export const notices = {
  profileAndExpired: '账号信息待补，且授权异常。可通过主页链接更新资料；重新授权需单独处理。',
  profile: '信息待补，请通过抖音主页链接更新账号信息。',
  expired: '账号授权已失效，请重新授权。',
  waiting: '账号资料尚未就绪，请稍后刷新。',
}

async function loadDouyin(site_id: string, scope: string): Promise<ShownAccount> {
  const answer = await getJingxuanAccountDetail(site_id)
  assertScope(scope)
  const { data } = answer
  // The ids are compared as text, since `site_id` is a string.
  if (!isAccepted(answer) || !data || String(data.site_info_id) !== site_id)
    throw new Error('not this account')
  const { account_id, needs_profile_completion, auth_status, unique_id, nick_name, avatar, fans_count, fans_count_str } = fromDouyin(data)
  const isExpired = auth_status === EXPIRED
  const account = {
    scope,
    account_id,
    needs_profile_completion,
    isExpired,
    fans: fans_count_str,
    base: { unique_id, nick_name, avatar_url: avatar, follower_count: String(fans_count) },
  }
  if (!account_id) {
    // Both flags give `profileAndExpired`, one alone gives `profile` or `expired`, and neither
    // gives `waiting`.
    const why = needs_profile_completion ? isExpired ? 'profileAndExpired' : 'profile' : isExpired ? 'expired' : 'waiting'
    return { ...account, notice: notices[why] }
  }
  // A failure in here costs only the picture: the data from Douyin is still returned, with a
  // notice.
  try {
    await syncPromotionAccount({ platform: PromotionPlatform.DOUYIN, account_id }, scope)
    const { snap } = await getPromotionAccountDetail(PromotionPlatform.DOUYIN, account_id)
    assertScope(scope)
    return { ...account, snap, notice: '' }
  }
  catch {
    // The error may come from the scope check above. Checking again lets a changed scope reject
    // the load and not pass as a failed picture.
    assertScope(scope)
    return { ...account, notice: '加载失败，请重试。' }
  }
}

/** `expectedScope`: the scope in which the page was opened. */
export async function loadAccount(platform: PromotionPlatform, { account_id, site_id }: { account_id: string, site_id: string }, expectedScope?: string): Promise<ShownAccount> {
  const scope = await scopeFor(expectedScope)
  // Without a valid site id, a Douyin account takes the general path below and is found by its
  // account id.
  if (platform === PromotionPlatform.DOUYIN && isPositiveId64(site_id))
    return loadDouyin(site_id, scope)
  if (!isLocalAccountPlatform(platform))
    await syncPromotionAccount({ platform, account_id }, scope)
  const { unique_id, nick_name, avatar, snap, fans_count, fans_count_str } = await getPromotionAccountDetail(platform, account_id)
  assertScope(scope)
  // The fans fall back from the formatted text to the plain number and then to 0; `||` also skips
  // empty texts.
  return {
    scope,
    account_id,
    snap,
    notice: '',
    needs_profile_completion: false,
    isExpired: false,
    fans: fans_count_str || fans_count || '0',
    base: { unique_id, nick_name, avatar_url: avatar, follower_count: fans_count || '0' },
  }
}
