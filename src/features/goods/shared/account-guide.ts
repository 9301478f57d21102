import { defineStore } from 'pinia'
import { forgetWithUser } from '@/core/login/user-bound'
import { getWeixinAuthExpire, listJingxuanAccounts, listKuaishouAccounts } from '@/trade/accounts/accounts'

type Prefix = 'dy' | 'ks' | 'wx'

/** How to check whether the user has a linked account of a platform. */
const accountChecks: Record<string, { prefix: Prefix, hasAccount: () => Promise<boolean> }> = {
  douyin: {
    prefix: 'dy',
    hasAccount: async () => {
      const { total } = await listJingxuanAccounts({ page: 1, paginate: 10, open_auth_status: -1 })
      return total !== 0
    },
  },
  kuaishou: {
    prefix: 'ks',
    hasAccount: async () => {
      const everyone = { cursor: '', expires_in: '', word_q: '', group_id: -1, label: -1, page_method: 1, page_size: 10, user_id: -1 }
      return (await listKuaishouAccounts(everyone)).list.length > 0
    },
  },
  weixin: {
    prefix: 'wx',
    hasAccount: async () => (await getWeixinAuthExpire()).total_num !== 0,
  },
}

/**
 * The guide of the goods screens that asks to link an account: `…ShowNotAuthorizeGuide` says that it is wanted,
 * `…IsShowNotAuthorizeGuide` that the user closed it in this run.
 */
export const useAccountGuideStore = defineStore('globalModel', {
  state: () => ({
    dyShowNotAuthorizeGuide: false,
    ksShowNotAuthorizeGuide: false,
    wxShowNotAuthorizeGuide: false,
    dyIsShowNotAuthorizeGuide: false,
    ksIsShowNotAuthorizeGuide: false,
    wxIsShowNotAuthorizeGuide: false,
  }),
  getters: {
    /** Whether the platform's screens show the guide. */
    isGuideShown: state => (platformKey: string): boolean => {
      const prefix = accountChecks[platformKey]?.prefix
      return !!prefix && state[`${prefix}ShowNotAuthorizeGuide`] && !state[`${prefix}IsShowNotAuthorizeGuide`]
    },
  },
  actions: {
    /** Resolves to undefined for an unknown platform. */
    async getAccountAuthorizStatus(platformKey?: string | number) {
      const check = Object.hasOwn(accountChecks, String(platformKey)) ? accountChecks[String(platformKey)] : undefined
      if (!check)
        return undefined
      const hasAccount = await check.hasAccount()
      this[`${check.prefix}ShowNotAuthorizeGuide`] = !hasAccount
      return hasAccount
    },
    /** Called when another screen has listed linked accounts: a guide that is still shown checks again. */
    accountsSeen(platformKey: string) {
      if (this.isGuideShown(platformKey))
        this.getAccountAuthorizStatus(platformKey).catch(() => {})
    },
    closeGuide(prefix: Prefix, wanted: boolean) {
      this[`${prefix}ShowNotAuthorizeGuide`] = wanted
      this[`${prefix}IsShowNotAuthorizeGuide`] = true
    },
    updateDYShowNotAuthorizeGuide(wanted: boolean) { this.closeGuide('dy', wanted) },
    updateKSShowNotAuthorizeGuide(wanted: boolean) { this.closeGuide('ks', wanted) },
    updateWXShowNotAuthorizeGuide(wanted: boolean) { this.closeGuide('wx', wanted) },
  },
})

forgetWithUser(() => useAccountGuideStore().$reset())
