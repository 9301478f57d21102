import type { Recent } from '@/core/requests/recent-results'
import { defineStore } from 'pinia'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { greetUser, hideUser } from '@/core/login/user-bound'
import { flag, listOf, number, patchOf, text } from '@/core/requests/answer'
import { isRecent, recent } from '@/core/requests/recent-results'
import { requestV2 } from '@/core/requests/request'

const profileFields = {
  id: number,
  company_id: number,
  pm_have2: flag,
  image: text,
  company_name: text,
  phone: text,
  nickname: text,
  avatar_url: text,
  user_id: text,
  city: text,
  shop_num: number,
  subscribe_current_status: number,
  subscribe_status: number,
  bind_wechat: flag,
  subscribe_pop: flag,
  is_bind_wechat: number,
  compel_bind: number,
  brokerage_off: number,
  /** The percentage of a commission that the user sees in brokerage mode. */
  brokerage_rate: number,
  has_dou: number,
  permissions: listOf(number),
  is_company_user: number,
  is_founder: number,
  account_role: number,
  join_days: number,
  role_name: text,
  is_admin_user: flag,
  unionid: text,
  inst_num: number,
  wx_inst_num: number,
  has_pop_invalid_auth: flag,
  wx_has_pop_invalid_auth: flag,
  created_at: number,
  department_name: text,
  department_id: number,
  bind_phone: flag,
  platform_tab: text,
  company_category_top3: listOf(patchOf({ category_id: number, category_name: text })),
}

type Profile = { [Name in keyof typeof profileFields]: ReturnType<(typeof profileFields)[Name]> }

/** The logged-in user; the names are those of the back end. */
export interface UserProfile extends Profile {
  /** True after the first load, even if it failed; screens wait for it. */
  isUserInfoReady: boolean
}

function emptyProfile(): UserProfile {
  const empty = Object.fromEntries(Object.entries(profileFields).map(([name, read]) => [name, read(undefined)])) as unknown as Profile
  return { ...empty, isUserInfoReady: false, bind_wechat: true, account_role: 1 }
}

export const fetchMyInfo = () =>
  requestV2({ url: '/zevo/api/common/my_info', first: 'user', read: patchOf(profileFields) })

let asked = 0
let answered = 0
/** The results of the user's deeds that the next profile may not contain yet. */
let results: Recent<Partial<UserProfile>>[] = []
/** The latest request, while it is running. */
let loading: Promise<void> | undefined

export const useUserStore = defineStore('user', {
  state: emptyProfile,
  getters: {
    userInfo: (state): Readonly<UserProfile> => state,
  },
  actions: {
    /** Never rejects. */
    loadUserInfo(): Promise<void> {
      const mine = this.askForProfile().finally(() => {
        if (loading === mine)
          loading = undefined
      })
      loading = mine
      return mine
    },

    async askForProfile(): Promise<void> {
      const question = ++asked
      results = results.filter(isRecent)
      const login = LoginTokenStore.getHttpAuthorization()
      const isLate = () => question < answered || login !== LoginTokenStore.getHttpAuthorization()
      try {
        const profile = await fetchMyInfo()
        if (isLate())
          return
        answered = question
        this.setInfo(results.reduce<Partial<UserProfile>>((known, { result }) => ({ ...known, ...result }), { ...profile, isUserInfoReady: true }))
        results = []
      }
      catch (failure) {
        if (!isLate())
          this.isUserInfoReady = (failure as { statusCode?: number } | undefined)?.statusCode !== 401
      }
    },

    /**
     * Resolves with the profile as soon as it has loaded; with undefined for guests and after a failure, when the next
     * call tries again. Use it to decide what the user may do: a missing profile says nothing about that.
     */
    async whoIsHere(): Promise<Readonly<UserProfile> | undefined> {
      if (!this.id && LoginTokenStore.getLoginStatus())
        await (loading ?? this.loadUserInfo())
      return this.id ? this.userInfo : undefined
    },

    setInfo(patch: Partial<UserProfile>): void {
      if (patch.id && this.id && this.id !== patch.id)
        this.$reset()
      this.$patch(patch as object)
      // Called last, as its listeners may need the new profile.
      if (patch.id)
        greetUser(patch.id)
    },

    /** Call it after an accepted deed: shows its result at once, then loads the profile again. */
    changed(result: Partial<UserProfile>): Promise<void> {
      results.push(recent(result))
      // Profiles that were requested before count as late.
      answered = ++asked
      this.$patch(result as object)
      return this.loadUserInfo()
    },

    resetInfo(): void {
      results = []
      this.$reset()
      hideUser()
    },
  },
})

appEvents.on('loginTokenCleared', () => useUserStore().resetInfo())
