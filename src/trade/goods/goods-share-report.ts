/*
 * Keeps the back end's list of events and the user's share code in one store. A report first makes
 * sure that the list is loaded, then sends the event only if its id is listed. Both values belong
 * to the logged-in user and are reset with the login.
 */
import { defineStore } from 'pinia'
import { forgetWithUser } from '@/core/login/user-bound'
import { record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { listTrackEvents, reportTrackEvents } from '../operator/track-events'

type ServerEvent = Awaited<ReturnType<typeof listTrackEvents>>['list'][number]

/**
 * Shared by calls that overlap, so they wait for one request. It is cleared on failure too, so a
 * later call can try again.
 */
let loading: Promise<void> | undefined

/** Reports the events that the back end has defined, and stores the code that identifies the user's shares. */
export const useGoodsShareReportStore = defineStore('GoodsShareReportStore', {
  state: () => ({ serverEventList: [] as ServerEvent[], userShareCode: '' }),
  actions: {
    /** Runs once for each login. */
    async loadEvents() {
      if (this.serverEventList.length)
        return
      loading ??= listTrackEvents()
        .then(({ list }) => { this.serverEventList = list })
        .finally(() => { loading = undefined })
      await loading
    },
    async loadShareCode() {
      // Cleared first, so that a failed request doesn't leave an old code behind.
      this.userShareCode = ''
      const { share_code } = await requestV3({
        url: '/api/share/v1/share/link_code',
        ignoreDefaultErrorToast: true,
        read: record({ share_code: text }),
      })
      this.userShareCode = share_code
    },
    /** Never rejects. Events that the back end hasn't listed are ignored. */
    async reportEvent({ eventId = '', productId = '', pageUrl = '', stackPayload = '' }) {
      try {
        await this.loadEvents()
        if (!this.serverEventList.some(event => event.event_id === eventId))
          return
        const event_time = String(Math.floor(Date.now() / 1000))
        await reportTrackEvents([{ event_id: eventId, event_time, data_id: productId, url: pageUrl, stack_paylode: stackPayload }])
      }
      catch {}
    },
    resetState() {
      this.$reset()
    },
  },
})

// The store is looked up only when the callback runs, as Pinia may not be active at import.
forgetWithUser(() => useGoodsShareReportStore().resetState())
