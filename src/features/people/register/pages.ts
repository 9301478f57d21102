/*
 * Maps the three registration paths to their pages, each imported only when its loader is called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForUser/register-tel/main': () => import('./RegisterTelPage.vue'),
  'subpackages/packageForUser/register-form/main': () => import('./RegisterFormPage.vue'),
  'subpackages/packageForUser/invite-register/main': () => import('./InviteRegisterPage.vue'),
} satisfies PageMap
