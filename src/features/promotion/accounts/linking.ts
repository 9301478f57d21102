/*
 * Follows the adding of accounts by authorisation: it notes which accounts are there before and
 * finds the new ones after. `start` has to load the list before the authorisation opens, because
 * `finish` compares against it. Both check the scope, so accounts of another user or company are
 * never taken for new ones.
 */
import type { PromotionAccount } from './platform-accounts'
import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { untouched } from '@/core/requests/last-word'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { PromotionPlatform } from '../codes'
import { listAllAccounts } from './platform-accounts'
import { peekLumetraAccountOperationKey, problemText } from './scope'

/** The id to open an account with: linked Douyin accounts are listed before their own id is known. */
export const openingId = ({ platform, site_info_id, account_id }: Pick<PromotionAccount, 'platform' | 'site_info_id' | 'account_id'>): string =>
  platform === PromotionPlatform.DOUYIN ? site_info_id : account_id

/**
 * The scope is part of the name, so the same id in another company doesn't match.
 */
const nameOf = (account: PromotionAccount) => `${account.account_scope}:${account.platform}:${openingId(account)}`

/** Accounts of Douyin and Kuaishou are added by an authorisation; their data arrive some time after it. */
export function useLinking(onLinked: () => void) {
  /** The platform whose authorisation is open. */
  const linking = shallowRef<PromotionPlatform>()
  const completing = shallowRef<ReadonlySet<string>>(new Set())
  let before: { scope: string, ids: Set<string> } | undefined

  const start = guarded(async (platform: PromotionPlatform) => {
    const scope = peekLumetraAccountOperationKey()
    const isHere = stayingOn()
    const isLast = untouched()
    try {
      const known = await listAllAccounts(platform)
      // The list took time to load; after leaving the page or changing company it must not open an
      // authorisation.
      if (!isHere() || !isLast() || peekLumetraAccountOperationKey() !== scope)
        return
      before = { scope, ids: new Set(known.map(openingId)) }
      linking.value = platform
    }
    catch (failure) {
      if (isHere())
        tellFailure(failure, problemText(failure, '账号加载失败，请重试'))
    }
  }, platform => platform)

  async function finish(): Promise<void> {
    const [platform, known] = [linking.value, before]
    // Cleared before the first wait, so a second call finds nothing to compare.
    before = undefined
    linking.value = undefined
    const isHere = stayingOn()
    onLinked()
    let text = '授权已完成，请选择账号查看并刷新信息'
    try {
      // This text isn't shown; the `catch` below only chooses the other message.
      if (!platform || !known || known.scope !== peekLumetraAccountOperationKey())
        throw new Error('linked for somebody else')
      // With 70 known and 70 and 71 listed, only 71 is fresh.
      const fresh = (await listAllAccounts(platform)).filter(account => openingId(account) && !known.ids.has(openingId(account)))
      // A new set is assigned because a `shallowRef` doesn't notice additions to the old one.
      completing.value = new Set([...completing.value, ...fresh.filter(({ account_id }) => !account_id).map(nameOf)])
    }
    catch {
      text = '请在账号详情继续维护截图'
    }
    if (isHere())
      showToast(text)
  }

  return { linking, start, finish, isCompleting: (account: PromotionAccount) => completing.value.has(nameOf(account)) }
}
