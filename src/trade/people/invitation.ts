/*
 * Holds the invitation code of the present user, which is empty until getInviteCode has loaded it
 * and again once the user is forgotten.
 */
import type { Read } from '@/core/requests/answer'
import { defineStore } from 'pinia'
import { forgetWithUser } from '@/core/login/user-bound'
import { patchOf, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

const invitationCode = patchOf({ code: text })

/** The user's own invitation code, for share paths and invite links. */
export const useInvitationStore = defineStore('invitation', {
  state: () => ({ codeRes: {} as Read<typeof invitationCode> }),
  actions: {
    async getInviteCode() {
      const { data } = await requestV2({ url: '/zevo/api/applet/my/query_my_code', ignoreDefaultErrorToast: true, read: invitationCode })
      // Stays an object even without data, so `codeRes.code` can be read unchecked.
      this.codeRes = data ?? {}
      return this.codeRes
    },
    restore() {
      this.codeRes = {}
    },
  },
})

// The store is looked up inside the callback, as Pinia may not be ready at import.
forgetWithUser(() => useInvitationStore().restore())
