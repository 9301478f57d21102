import type { BaseData, PromotionAccount } from './platform-accounts'
import { shallowReactive } from 'vue'
import { listOf, record, text } from '@/core/requests/answer'
import { isAccepted, isRefused, Refused, statusOf } from '@/core/requests/refusal'
import { requestV3 } from '@/core/requests/request'
import { storage } from '@/phone/storage'
import { deleteDouyinAccount } from '@/trade/accounts/accounts'
import { useUserStore } from '@/trade/people/user'
import { PromotionPlatform } from '../codes'
import { isPositiveId64 } from '../ids'
import { accountSources, isLocalAccountPlatform, listAllAccounts } from './platform-accounts'
import { AccountProblem, assertScope, loadLumetraAccountOperationKey, peekLumetraAccountOperationKey, problemText, scopeFor } from './scope'

/**
 * Changes of promotion accounts. Where an account is kept elsewhere, the change is made there first and told to the
 * traffic business after; a change that stopped in between is stored, and the list of accounts continues it.
 */
export interface AccountChange extends BaseData {
  platform: PromotionPlatform
  account_id?: string
  unique_id?: string
  site_info_id?: string
  /** The picture of its homepage. */
  snap?: string
}

type Kind = 'create' | 'update' | 'delete'
interface PendingAccountOperation {
  kind: Kind
  payload: AccountChange
  /** The next step. `source`: change the account itself. `verify_delete`: find out whether Douyin has deleted it. `sync`: tell the traffic business. */
  phase: 'source' | 'verify_delete' | 'sync'
  source_site_id?: string
}

const PROMOTE = '/api/monetize_traffic/v1/promote/'
const inFlight = shallowReactive(new Set<string>())

/** One change at a time for each person in a company. */
async function alone<T>(scope: string, refusal: string, change: () => Promise<T>): Promise<T> {
  if (inFlight.has(scope))
    throw new AccountProblem(refusal)
  inFlight.add(scope)
  try {
    return await change()
  }
  finally {
    inFlight.delete(scope)
  }
}

function assertAccountId(id: string | undefined): asserts id is string {
  if (!isPositiveId64(id))
    throw new AccountProblem('账号主键无效，已停止操作')
}

const readPending = (scope: string) => scope ? storage.get<PendingAccountOperation | null>(scope) || undefined : undefined
/** The change that stopped halfway; none while a change is running. Reactive. */
export function getPendingAccountOperation(): PendingAccountOperation | undefined {
  const scope = peekLumetraAccountOperationKey()
  return inFlight.has(scope) ? undefined : readPending(scope)
}

// --- The traffic business ---------------------------------------------------------------------

/** Sends the changes of an account; without changes the back end only refreshes it. */
export async function syncPromotionAccount(payload: AccountChange, expectedScope?: string): Promise<void> {
  assertAccountId(payload.account_id)
  const scope = await scopeFor(expectedScope)
  await requestV3({ url: `${PROMOTE}sync_account`, method: 'PUT', payload })
  assertScope(scope)
}

const local = {
  create: { url: 'create_promotion_account', method: 'POST' },
  update: { url: 'update_promotion_account', method: 'PUT' },
  delete: { url: 'delete_promotion_account', method: 'DELETE' },
} as const
const keyOf = ({ platform, account_id }: AccountChange) => ({ platform, account_id })

async function operateLocalAccount(kind: Kind, payload: AccountChange, expectedScope?: string): Promise<void> {
  const scope = await scopeFor(expectedScope)
  await alone(scope, '账号操作处理中，请勿重复提交', async () => {
    const { url, method } = local[kind]
    try {
      await requestV3({ url: PROMOTE + url, method, payload: kind === 'delete' ? keyOf(payload) : payload, ignoreDefaultErrorToast: true })
    }
    catch (failure) {
      throw new AccountProblem(problemText(failure, '操作未完成，请到账号列表重试'))
    }
    assertScope(scope)
  })
}

// --- Where it is kept -------------------------------------------------------------------------

async function findAtSource({ platform, account_id, unique_id }: AccountChange): Promise<PromotionAccount | undefined> {
  const found = (await listAllAccounts(platform)).filter(account => account_id ? account.account_id === account_id : account.unique_id === unique_id)
  if (found.length > 1)
    throw new AccountProblem('账号关系不唯一，请核对后重试')
  return found[0]
}

function enter(scope: string, operation: PendingAccountOperation, phase: PendingAccountOperation['phase']): void {
  operation.phase = phase
  storage.set(scope, operation)
}

/** A lost answer leaves it unknown whether the account is deleted, so the change is stored before and checked after. */
async function deleteFromDouyin(scope: string, operation: PendingAccountOperation, siteId: string | undefined): Promise<void> {
  if (!isPositiveId64(siteId) || !Number.isSafeInteger(Number(siteId)))
    throw new AccountProblem('无法确认抖音绑定ID，已停止删除')
  operation.source_site_id = siteId
  enter(scope, operation, 'verify_delete')
  if (!isAccepted(await deleteDouyinAccount({ site_id: siteId! }))) {
    storage.remove(scope)
    throw new AccountProblem('原账号删除失败，请重试')
  }
  enter(scope, operation, 'sync')
}

/** New accounts that the traffic business refused. The next try may bring a corrected name. */
const refusedAccounts = new Set<string>()
const newAccount = ({ platform, unique_id }: AccountChange) => `${platform}:${unique_id}`

async function changeAtSource(scope: string, operation: PendingAccountOperation): Promise<void> {
  const { kind, payload } = operation
  const { create, update, remove } = accountSources[payload.platform]
  const found = await findAtSource(payload)
  assertScope(scope)
  const isDouyin = payload.platform === PromotionPlatform.DOUYIN

  if (kind === 'create') {
    if (!create)
      throw new AccountProblem('抖音快手请通过授权添加')
    // The account may exist already, after an attempt that stopped halfway.
    if (!found)
      await create({ ...payload, unique_id: payload.unique_id! })
    else if (refusedAccounts.has(newAccount(payload)))
      await update?.({ ...payload, account_id: found.account_id })
  }
  else if (kind === 'update') {
    if (!found)
      throw new AccountProblem('原账号不存在，请刷新列表')
    if (!update)
      throw new AccountProblem('该平台基础资料只读')
    await update({ ...payload, account_id: payload.account_id! })
  }
  else if (found) {
    await (isDouyin ? deleteFromDouyin(scope, operation, found.site_info_id) : remove?.(payload.account_id!))
  }
  else if (isDouyin) {
    if (!isPositiveId64(payload.site_info_id))
      throw new AccountProblem('缺少绑定ID，无法确认删除结果')
    operation.source_site_id = payload.site_info_id
    enter(scope, operation, 'verify_delete')
  }
}

const linked = record({ site_info_id: text, company_id: text, is_delete: text })
async function verifyDelete(scope: string, { source_site_id }: PendingAccountOperation): Promise<void> {
  if (!isPositiveId64(source_site_id) || peekLumetraAccountOperationKey() !== scope)
    throw new AccountProblem('账号或机构已变化，无法确认删除结果')
  const { list } = await requestV3({
    url: '/api/douyin_account/v1/account/all',
    method: 'POST',
    payload: { site_info_id: [source_site_id], account_type: 1 },
    read: record({ list: listOf(linked) }),
  })
  assertScope(scope)
  const own = list.filter(({ site_info_id, company_id }) => site_info_id === source_site_id && company_id === String(useUserStore().company_id))
  if (own.length !== 1)
    throw new AccountProblem('删除结果尚未确认，请稍后继续处理')
  if (own[0]!.is_delete !== '1') {
    storage.remove(scope)
    throw new AccountProblem('原账号仍存在，删除未成功，请重试')
  }
}

// --- Both, one after the other ----------------------------------------------------------------

async function tell({ kind, payload }: PendingAccountOperation, scope: string): Promise<void> {
  if (kind === 'create')
    return requestV3({ url: `${PROMOTE}sync_created_account`, method: 'POST', payload })
  if (kind === 'update')
    return syncPromotionAccount(payload, scope)
  assertAccountId(payload.account_id)
  return requestV3({ url: `${PROMOTE}clear_account`, method: 'DELETE', payload: keyOf(payload) })
}

/** An expired login and too many requests: the same request may succeed later. */
const PASSING = [401, 429]
const isFinal = (refusal: unknown) => isRefused(refusal) && !PASSING.includes(statusOf(refusal))
const saysMissing = (refusal: unknown) => refusal instanceof Refused && refusal.data.code === 404

/**
 * After a refusal for good the stored change is dropped, so that it doesn't block others, such as its own correction. A
 * deletion is kept as long as the account exists, and is done when the traffic business doesn't know it either.
 */
async function forgetRefused(scope: string, { kind, payload }: PendingAccountOperation, refusal: unknown): Promise<void> {
  if (isFinal(refusal)) {
    const isGone = kind !== 'create' && !await findAtSource(payload)
    assertScope(scope)
    if (isGone && kind === 'delete' && saysMissing(refusal))
      return
    if (isGone || kind !== 'delete')
      storage.remove(scope)
    if (isGone && kind === 'update')
      throw new AccountProblem('原账号不存在，请刷新列表')
    if (kind === 'create')
      refusedAccounts.add(newAccount(payload))
  }
  throw refusal
}

/** Runs the remaining steps. */
function runAccountOperation(scope: string, operation: PendingAccountOperation): Promise<void> {
  return alone(scope, '账号操作处理中', async () => {
    assertScope(scope)
    if (operation.phase === 'source')
      await changeAtSource(scope, operation)
    if (operation.phase === 'verify_delete')
      await verifyDelete(scope, operation)
    enter(scope, operation, 'sync')
    assertScope(scope)
    await tell(operation, scope).catch((failure: unknown) => forgetRefused(scope, operation, failure))
    assertScope(scope)
    storage.remove(scope)
  })
}

/** Continues the unfinished change. */
export async function resumeAccountOperation(): Promise<void> {
  const scope = await loadLumetraAccountOperationKey()
  const operation = readPending(scope)
  if (operation)
    await runAccountOperation(scope, operation)
}

const hasBaseData = ({ nick_name, avatar_url, follower_count }: AccountChange) => [nick_name, avatar_url, follower_count].some(value => value !== undefined)

/** Creates, changes or deletes an account. Rejects with a text for the user. */
export async function changeAccount(kind: Kind, payload: AccountChange, expectedScope?: string): Promise<void> {
  if (kind !== 'create')
    assertAccountId(payload.account_id)
  if (isLocalAccountPlatform(payload.platform))
    return operateLocalAccount(kind, payload, expectedScope)

  const scope = await scopeFor(expectedScope)
  if (inFlight.has(scope))
    throw new AccountProblem('账号操作处理中，请勿重复提交')
  if (readPending(scope))
    throw new AccountProblem('有未完成的账号操作，请返回账号列表点击重试')
  if (kind === 'update' && !hasBaseData(payload))
    return syncPromotionAccount(payload, scope)
  return runAccountOperation(scope, { kind, payload: { ...payload }, phase: 'source' })
}
