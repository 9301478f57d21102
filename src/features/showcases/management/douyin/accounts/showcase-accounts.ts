import { shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { getStoreReplaceSiteList } from '@/trade/accounts/accounts'
import { retryWhenBack } from '@/ui/loading/network-return'

export interface ShowcaseAccount {
  siteInfoId: number
  /** Douyin's id, which the back end uses for the showcase. */
  authorId: string | number
  name: string
  avatar: string
  level: number
  followers: number
  /** Coins for one sale, in addition to the commission. */
  coins: number
  /** Why its showcase can't be managed. */
  obstacle?: 'unauthorised' | 'limited'
}

type SentAccount = NonNullable<Awaited<ReturnType<typeof getStoreReplaceSiteList>>['data']>[number]

function obstacleOf({ open_expires_in, is_expires3, author_id }: SentAccount): ShowcaseAccount['obstacle'] {
  if (open_expires_in === 0 || is_expires3 === 1)
    return 'unauthorised'
  return Number(author_id) > 0 ? undefined : 'limited'
}

const accountOf = (account: SentAccount): ShowcaseAccount => ({
  siteInfoId: account.site_info_id ?? account.id ?? 0,
  authorId: account.author_id,
  name: account.nick_name ?? '',
  avatar: account.avatar_url ?? '',
  level: account.level ?? 0,
  followers: account.follower_count ?? 0,
  coins: account.estimate_rebate ?? 0,
  obstacle: obstacleOf(account),
})

/** Whether the back end sends the remaining time of authorisations. */
let tellsEnds = false

export async function listShowcaseAccounts(keywords = ''): Promise<ShowcaseAccount[]> {
  const { code, data } = await getStoreReplaceSiteList({ keywords })
  if (!data)
    throw new Error(`accounts refused: ${code}`)
  // The back end leaves out a 0, and a search may find only accounts whose authorisation has ended.
  tellsEnds ||= data.some(({ open_expires_in }) => open_expires_in)
  return data.map(account => accountOf(tellsEnds ? { open_expires_in: 0, ...account } : account))
}

export const isUsable = ({ obstacle }: ShowcaseAccount): boolean => !obstacle

/**
 * The Douyin accounts whose showcases a page shows: at first all usable ones, or only those that a link names.
 * Accounts that the user has removed stay removed when the accounts are loaded again.
 */
export function useShowcaseAccounts(only: () => readonly string[] = () => []) {
  const all = shallowRef<ShowcaseAccount[]>([])
  const chosen = shallowRef<ShowcaseAccount[]>([])
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  let question = 0

  /** `isChosen`: the user has chosen some of these accounts while they were loading. */
  function take(accounts: ShowcaseAccount[], { afresh = false, isChosen = false } = {}) {
    const names = (known: ShowcaseAccount[]) => new Set(known.map(({ siteInfoId }) => siteInfoId))
    const [before, kept] = afresh ? [names([]), names([])] : [names(all.value.filter(isUsable)), names(chosen.value)]
    const isWanted = ({ siteInfoId }: ShowcaseAccount) => isChosen || before.has(siteInfoId) ? kept.has(siteInfoId) : !only().length || only().includes(String(siteInfoId))
    all.value = accounts
    chosen.value = accounts.filter(account => isUsable(account) && isWanted(account))
  }

  /** `afresh` ignores the accounts chosen before. */
  async function load({ afresh = false } = {}): Promise<void> {
    if (!LoginTokenStore.getLoginStatus())
      return
    const mine = ++question
    if (state.value === 'failed')
      state.value = 'loading'
    const before = chosen.value
    const accounts = await listShowcaseAccounts().catch(() => undefined)
    if (mine !== question)
      return
    const isChosen = chosen.value !== before
    if (accounts)
      take(accounts, { afresh: afresh && !isChosen, isChosen })
    state.value = accounts ? 'ready' : 'failed'
  }

  /** Accounts may have been linked or unlinked elsewhere. Without a change or without an answer, the page stays as it is. */
  async function lookAgain(): Promise<void> {
    if (state.value !== 'ready')
      return load()
    const mine = ++question
    const accounts = await listShowcaseAccounts().catch(() => undefined)
    const ids = (known: ShowcaseAccount[]) => known.filter(isUsable).map(({ siteInfoId }) => siteInfoId).sort().join()
    if (mine === question && accounts && ids(accounts) !== ids(all.value))
      take(accounts)
  }

  retryWhenBack(() => state.value === 'failed', load)

  return { all, chosen, state, load, lookAgain }
}
