import type { PromotionAccount } from '../../accounts/platform-accounts'
import { changeAccount, syncPromotionAccount } from '../../accounts/operations'
import { getPromotionAccountDetail, isLocalAccountPlatform } from '../../accounts/platform-accounts'
import { AccountProblem, peekLumetraAccountOperationKey, problemText } from '../../accounts/scope'
import { isPositiveId64 } from '../../ids'

/** The account that a form is sent for. */
export interface SelectedPromotionAccount extends PromotionAccount {
  /** The picture of its homepage that the traffic business holds; empty for none. */
  snap: string
}
/** The data of an account that are needed to send a form for it. */
export type AccountContext = Pick<SelectedPromotionAccount, 'account_id' | 'account_scope' | 'platform' | 'snap'>

/** Updates an account at the traffic business, and returns it with the data stored there. */
export async function prepareAccount(account: PromotionAccount): Promise<SelectedPromotionAccount> {
  const { platform, account_id, account_scope } = account
  if (!isLocalAccountPlatform(platform))
    await syncPromotionAccount({ platform, account_id }, account_scope)
  const { snap } = await getPromotionAccountDetail(platform, account_id)
  return { ...account, snap }
}

/** Fails when another user or company is logged in than when the account was chosen. */
export function assertAccountScope(account: Pick<PromotionAccount, 'account_scope'> | undefined): void {
  if (account && (!account.account_scope || account.account_scope !== peekLumetraAccountOperationKey()))
    throw new AccountProblem('账号或机构已变化，请重新选择账号')
}

/** A picture of the homepage that came with a form is kept with the account too. */
async function saveAccountScreenshot(account: AccountContext | undefined, screenshot: string): Promise<void> {
  if (!screenshot || screenshot === account?.snap)
    return
  if (!account || !isPositiveId64(account.account_id))
    throw new AccountProblem('账号信息缺失，请重新选择账号')
  if (!/^https?:\/\/\S+$/i.test(screenshot))
    throw new AccountProblem('请重新上传有效的主页截图')
  const { platform, account_id, account_scope } = account
  try {
    await changeAccount('update', { platform, account_id, snap: screenshot }, account_scope)
  }
  catch (failure) {
    assertAccountScope(account)
    throw new AccountProblem(problemText(failure, '主页截图保存失败，请重试'))
  }
  account.snap = screenshot
}

/**
 * Sends a form for its account, if it has one, and only while the account's owner is logged in. Fails with a text
 * for the user, see `toSubmitErrorText`.
 */
export async function sendForAccount<T>(account: AccountContext | undefined, screenshot: unknown, send: () => Promise<T>): Promise<T> {
  assertAccountScope(account)
  await saveAccountScreenshot(account, typeof screenshot === 'string' ? screenshot.trim() : '')
  assertAccountScope(account)
  const answer = await send()
  assertAccountScope(account)
  return answer
}
