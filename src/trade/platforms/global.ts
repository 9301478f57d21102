import { defineStore } from 'pinia'
import { number, record } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { PlatformId, platformTypes } from './platforms'

/** Somebody, or the link that they came by, has chosen already: the default comes too late. */
let isChosen = false

/** The current order platform and two flags of the whole app. */
export const useGlobalStore = defineStore('global', {
  state: () => ({
    platformId: PlatformId.DOUYIN as number,
    /** Somebody has chosen it, or the start has found out which it is; the orders wait for it. */
    isPlatformReady: false,
    /** The red-packet float may show; closing it lasts for the run. */
    isShowCite: true,
  }),
  actions: {
    /** The one place where the platform changes; the goods selection listens to it. A link may ask for one that there isn't. */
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
    async loadPlatformId() {
      const { platform } = await requestV2({ url: '/zevo/api/v1/get_default_platform', first: 'platform', read: record({ platform: number }) })
      if (!isChosen)
        this.SetPlatformId(platform || PlatformId.DOUYIN)
    },
    /** Also makes it the default on the server, without waiting for that. */
    setPlatformId(id: number = PlatformId.DOUYIN) {
      requestV2({ url: '/zevo/api/v1/set_default_platform', method: 'POST', payload: { platform: id } }).catch(() => {})
      this.SetPlatformId(id)
    },
    setPlatformIdLocal(id: number) {
      this.SetPlatformId(id)
    },
  },
})
