/*
 * Answers account lists for platforms 8, 1 and 10. Each answer gets the caller's visible accounts
 * from `accountsOf`, then gives them the field names of its own endpoint, with `expiryOf` turning
 * the days left into a time.
 */
import type { Answers, Call } from '../answers'
import type { PlatformId } from '../world/accounts'
import { visibleTo } from '../world/index'

export const accountsOf = ({ world, user }: Call, platform: PlatformId) => {
  const visible = visibleTo(user)
  return world.accounts.filter(account => account.platform === platform && visible(account.operator))
}

/**
 * Unix time in seconds: 3 days give now plus 259,200. Zero days give the present second, and a
 * negative number a time in the past.
 */
export const expiryOf = (validDays: number) => Math.floor(Date.now() / 1000) + validDays * 86_400

export default {
  'GET /zevo/account/v1/jingxuan/account_list': call => call.page(accountsOf(call, 8).map(account => ({
    site_info_id: account.id,
    author_id: account.uid,
    nickname: account.nickname,
    avatar: `/images/avatar/${account.uid}.png`,
    open_auth_status: account.validDays > 0 ? 1 : 2,
    open_expires_in: expiryOf(account.validDays),
  }))),
  'POST /api/kuaishou_account/v1/account/list': call => call.page(accountsOf(call, 1).map(account => ({
    id: account.id,
    kuaishou_uid: account.uid,
    nick_name: account.nickname,
    avatar: `/images/avatar/${account.uid}.png`,
    expires_in: expiryOf(account.validDays),
  }))),
  'GET /api/weixin_talent_saas/v1/account/auth_expire': (call) => {
    const accounts = accountsOf(call, 10)
    // The total counts all visible accounts, the list just those with 3 days or fewer: 10, 3 and 0
    // days give a total of 3 and two entries.
    return {
      total_num: accounts.length,
      expire_list: accounts.filter(account => account.validDays <= 3).map(account => ({
        expires_in: expiryOf(account.validDays),
        avatar: `/images/avatar/${account.uid}.png`,
        nickname: account.nickname,
      })),
    }
  },
} satisfies Answers
