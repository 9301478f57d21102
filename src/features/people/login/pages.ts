/*
 * Ties the routes of the log-in pages to components that are imported on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForUser/login-home/main': () => import('./LoginHomePage.vue'),
  'subpackages/packageForUser/login-form/main': () => import('./LoginFormPage.vue'),
  'subpackages/packageForUser/forget-pwd/main': () => import('./ForgetPwdPage.vue'),
} satisfies PageMap
