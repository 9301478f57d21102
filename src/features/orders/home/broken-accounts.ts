import { shallowReactive } from 'vue'
import { toHttpsUrl } from '@/core/addresses'
import { formatWanShort } from '@/core/figures/numbers'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetWithUser } from '@/core/login/user-bound'
import { fetchAccountException, getKuaishouAuthExpire, getWeixinAuthExpire, listKuaishouAccounts } from '@/trade/accounts/accounts'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'
import { getTaobaoExceptionAccounts } from './taobao/api'

/** An account whose authorisation has ended, so that its orders are no longer received. */
export interface BrokenAccount {
  name: string
  /** Unix seconds. */
  expiresIn: number
  picture?: string
  followers?: string | number
}

interface Broken { list: BrokenAccount[], /** Given when the list may contain only a part. */ total?: number }

const loaders: Record<number, () => Promise<BrokenAccount[] | Broken>> = {
  async [PlatformId.KUAISHOU]() {
    const { expire_list, expire_num } = await getKuaishouAuthExpire()
    return { list: expire_list.map(account => ({ name: account.nick_name, expiresIn: account.expires_in })), total: Math.max(expire_num || 0, expire_list.length) }
  },
  [PlatformId.DOUYIN]: async () => (await fetchAccountException({ platform: PlatformId.DOUYIN })).map(account =>
    ({ name: account.name, expiresIn: account.expires_in, picture: account.avatar_url, followers: account.format_follower_count || 0 })),
  [PlatformId.TAOBAO]: async () => (await getTaobaoExceptionAccounts()).data.map(account =>
    ({ name: account.name, expiresIn: account.expires_in })),
  [PlatformId.WEIXIN]: async () => (await getWeixinAuthExpire()).expire_list.map(account =>
    ({ name: account.nickname, expiresIn: account.expires_in, picture: toHttpsUrl(account.avatar) })),
}

/** Kuaishou sends pictures and followers only in the list of all accounts. */
export async function listBrokenKuaishouAccounts(page: number): Promise<Broken> {
  const { list, total } = await listKuaishouAccounts({
    page,
    expires_in: '2',
    group_id: -1,
    label: -1,
    page_method: 2,
    page_size: 10,
    user_id: -1,
    word_q: '',
    order_key: 'follower_count',
    order_value: 'desc',
  })
  return {
    list: list.map(account => ({ name: account.kuaishou_nickname ?? '', expiresIn: 0, picture: account.avatar_url, followers: formatWanShort(account.follower_count ?? 0) })),
    total,
  }
}

const nothingKnown = {
  list: [] as BrokenAccount[],
  total: 0,
  platformId: 0,
  /** Counts the loads of this platform, also failed ones. */
  loads: 0,
}
/** Those of the current platform, for the notice, the popup and the menu's badge alike. */
export const brokenAccounts = shallowReactive({ ...nothingKnown })

let latest = 0
forgetWithUser(() => {
  latest++
  Object.assign(brokenAccounts, nothingKnown)
})

/** After a failure the accounts loaded before stay. */
export async function loadBrokenAccounts(): Promise<void> {
  const mine = ++latest
  const { platformId } = useGlobalStore()
  if (platformId !== brokenAccounts.platformId)
    Object.assign(brokenAccounts, nothingKnown, { platformId })
  const load = LoginTokenStore.getLoginStatus() ? loaders[platformId] : undefined
  const found = load ? await load().catch(() => undefined) : []
  if (mine !== latest)
    return
  if (found) {
    const { list, total = list.length } = Array.isArray(found) ? { list: found } : found
    Object.assign(brokenAccounts, { list, total })
  }
  brokenAccounts.loads++
}
