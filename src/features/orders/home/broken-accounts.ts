import { shallowReactive } from 'vue'
import { toHttpsUrl } from '@/core/addresses'
import { fetchAccountException, getKuaishouAuthExpire, getWeixinAuthExpire } from '@/core/api/accounts'
import { LoginTokenStore } from '@/core/login-token'
import { PlatformId } from '@/core/platforms'
import { useGlobalStore } from '@/core/stores/global'
import { getTaobaoExceptionAccounts } from './taobao/api'

/** An account whose authorisation has ended: its orders come in no longer. */
export interface BrokenAccount {
  name: string
  /** Unix seconds. */
  expiresIn: number
  picture?: string
  followers?: string | number
}

const loaders: Record<number, () => Promise<BrokenAccount[]>> = {
  [PlatformId.KUAISHOU]: async () => (await getKuaishouAuthExpire()).expire_list.map(account =>
    ({ name: account.nick_name, expiresIn: account.expires_in, picture: account.avatar_url, followers: account.follower_count })),
  [PlatformId.DOUYIN]: async () => ((await fetchAccountException({ platform: PlatformId.DOUYIN })).data ?? []).map(account =>
    ({ name: account.name, expiresIn: account.expires_in, picture: account.avatar_url, followers: account.format_follower_count || 0 })),
  [PlatformId.TAOBAO]: async () => (await getTaobaoExceptionAccounts()).data.map(account =>
    ({ name: account.name, expiresIn: account.expires_in })),
  [PlatformId.WEIXIN]: async () => (await getWeixinAuthExpire()).expire_list.map(account =>
    ({ name: account.nickname, expiresIn: account.expires_in, picture: toHttpsUrl(account.avatar) })),
}

/** Those of the current platform, for the notice, the popup and the menu's badge alike. */
export const brokenAccounts = shallowReactive({
  list: [] as BrokenAccount[],
  platformId: 0,
  /** How often they were asked for, well or badly. */
  loads: 0,
})

let latest = 0

/** What is known stays when they can't be asked for. */
export async function loadBrokenAccounts(): Promise<void> {
  const mine = ++latest
  const { platformId } = useGlobalStore()
  if (platformId !== brokenAccounts.platformId)
    brokenAccounts.list = []
  brokenAccounts.platformId = platformId
  const load = LoginTokenStore.getLoginStatus() ? loaders[platformId] : undefined
  const list = load ? await load().catch(() => undefined) : []
  if (mine !== latest)
    return
  if (list)
    brokenAccounts.list = list
  brokenAccounts.loads++
}
