import { defineStore } from 'pinia'
import { LoginTokenStore } from '@/core/login/login-token'
import { number, record } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { countPageTouches } from '@/runtime/taps'
import { PlatformId, platformTypes } from './platforms'

/** True when the user or a link has chosen a platform; the default is then ignored. */
let isChosen = false

/** The present order platform, and two flags for the whole app. */
export const useGlobalStore = defineStore('global', {
  state: () => ({
    platformId: PlatformId.DOUYIN as number,
    /** True when the platform is known; the orders wait for it. */
    isPlatformReady: false,
    /** True while the red-packet float may show; once closed, it stays hidden for this run. */
    isShowCite: true,
  }),
  actions: {
    /**
     * Sets the order platform; unknown ids are ignored. The goods selection has a platform of its own and follows this
     * one.
     */
    SetPlatformId(id: number) {
      if (!platformTypes.some(known => known.id === id))
        return
      isChosen = true
      this.platformId = id
      this.isPlatformReady = true
    },
    SetShowCite(shown: boolean) {
      this.isShowCite = shown
    },
    /** When the app didn't wait for the answer, it counts only until the user's first tap on the page. */
    async loadPlatformId() {
      const touches = countPageTouches()
      const { platform } = await requestV2({ url: '/zevo/api/v1/get_default_platform', first: 'platform', read: record({ platform: number }) })
      if (!isChosen && (!this.isPlatformReady || touches === countPageTouches()))
        this.SetPlatformId(platform || PlatformId.DOUYIN)
    },
    /**
     * Also saves it as the user's default on the server, without waiting for the answer. For guests, whom the back end
     * would send to the login, the next login does that.
     */
    setPlatformId(id: number = PlatformId.DOUYIN) {
      if (LoginTokenStore.getLoginStatus())
        requestV2({ url: '/zevo/api/v1/set_default_platform', method: 'POST', payload: { platform: id } }).catch(() => {})
      this.SetPlatformId(id)
    },
    setPlatformIdLocal(id: number) {
      this.SetPlatformId(id)
    },
  },
})
