import { LoginTokenStore, offerLogin } from '@/core/login/login-token'
import { refusalText } from '@/core/requests/refusal'
import { useUserStore } from '@/trade/people/user'
import { isPositiveId64 } from '../ids'
import { OPERATIONS } from './work-keys'

/** Why something can't be done with an account, in words for the user. */
export class AccountProblem extends Error {}

export const problemText = (failure: unknown, fallback: string): string =>
  failure instanceof AccountProblem ? failure.message : refusalText(failure) || fallback

// --- A person in a company --------------------------------------------------------------------
// Accounts belong to a pair of user and company: a change begun for one pair must never end under another.

const idsOf = ({ company_id, id, user_id }: ReturnType<typeof useUserStore>) => [company_id, id || user_id]

export const NO_COMPANY = '推广账号属于机构，请先加入或创建机构'

/** Fails with a text for the user. */
function lumetraAccountOperationKey(): string {
  if (!LoginTokenStore.getLoginStatus())
    throw new AccountProblem('请先完成登录')
  const ids = idsOf(useUserStore())
  const [company, person] = ids.map(isPositiveId64)
  if (!person)
    throw new AccountProblem('用户资料尚未就绪，请稍后重试')
  if (!company)
    throw new AccountProblem(NO_COMPANY)
  return OPERATIONS + ['prod', ...ids].join(':')
}

/** Waits for the profile; guests log in first. */
export async function loadLumetraAccountOperationKey(): Promise<string> {
  const user = useUserStore()
  if (LoginTokenStore.getLoginStatus() && !idsOf(user).every(isPositiveId64))
    await user.loadUserInfo()
  if (!LoginTokenStore.getLoginStatus())
    offerLogin()
  return lumetraAccountOperationKey()
}

/** Empty when nobody is logged in. */
export function peekLumetraAccountOperationKey(): string {
  try {
    return lumetraAccountOperationKey()
  }
  catch {
    return ''
  }
}

export function assertScope(scope: string): void {
  if (!scope || peekLumetraAccountOperationKey() !== scope)
    throw new AccountProblem('登录机构已切换，请重新进入')
}

/** The present scope, unless another one is expected. */
export async function scopeFor(expected?: string): Promise<string> {
  const scope = await loadLumetraAccountOperationKey()
  if (expected !== undefined && expected !== scope)
    throw new AccountProblem('登录机构已切换，请重新进入')
  return scope
}
