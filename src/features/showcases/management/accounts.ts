import { shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { guarded } from '@/core/requests/guarded'
import { onPullDownRefresh, onShow } from '@/runtime/page'
import { retryWhenBack } from '@/ui/loading/network-return'

interface Options<Account> {
  /** Loads all accounts whose showcases can be managed. */
  load: () => Promise<Account[]>
  idOf: (account: Account) => string
  /** Other accounts have been chosen, or the first ones are known. */
  onChosen: () => unknown
  /** The page was pulled down while accounts are chosen. */
  onRefresh: () => unknown
  /** The page shows again while accounts are chosen. */
  onReturn?: () => unknown
  /** The page already knows that there are no accounts. */
  hasNone?: boolean
}

/** The accounts whose showcases a page shows: all at first, then those that the user chooses. */
export function useShowcaseAccounts<Account>({ load, idOf, onChosen, onRefresh, onReturn, hasNone = false }: Options<Account>) {
  const isLoggedIn = shallowRef(false)
  /** Undefined until they are known. */
  const chosen = shallowRef<Account[] | undefined>(hasNone ? [] : undefined)
  const failed = shallowRef(false)

  function choose(accounts: Account[]) {
    chosen.value = accounts
    if (accounts.length)
      onChosen()
  }

  const start = guarded(async () => {
    failed.value = false
    const before = chosen.value
    // The user may have chosen some accounts meanwhile.
    await load().then(accounts => chosen.value === before && choose(accounts), () => { failed.value = true })
  })

  /** Removes accounts that were unlinked elsewhere. */
  async function refresh() {
    const present = await load().then(accounts => new Set(accounts.map(idOf)), () => undefined)
    const left = chosen.value?.filter(account => !present || present.has(idOf(account))) ?? []
    if (left.length < (chosen.value?.length ?? 0))
      choose(left)
    else
      await onRefresh()
  }

  let isFirstShow = true
  onShow(() => {
    isLoggedIn.value = LoginTokenStore.getLoginStatus()
    if (!isLoggedIn.value)
      chosen.value = undefined
    else if (chosen.value?.length)
      onReturn?.()
    // A user without an account may have authorised one on another page.
    else if (!(isFirstShow && hasNone))
      void start()
    isFirstShow = false
  })
  onPullDownRefresh(() => chosen.value?.length ? refresh() : isLoggedIn.value && start())
  retryWhenBack(() => failed.value, start)

  return { isLoggedIn, chosen, failed, choose, start }
}

export type ShowcaseAccounts = Pick<ReturnType<typeof useShowcaseAccounts>, 'isLoggedIn' | 'chosen' | 'failed' | 'start'>
