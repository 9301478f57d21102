/*
 * Maps the invitation routes to functions that import a page when called, so none is loaded before
 * that.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForInvite/invite-join-team/main': () => import('./InviteJoinTeamPage.vue'),
  'subpackages/packageForInvite/invite-register-tel/main': () => import('./InviteRegisterTelPage.vue'),
  'subpackages/packageForInvite/invite-register-form/main': () => import('./InviteRegisterFormPage.vue'),
} satisfies PageMap
