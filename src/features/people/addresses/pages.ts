/*
 * Maps the address routes to functions that import their page when called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForspecial/address-manage/main': () => import('./AddressManagePage.vue'),
  'subpackages/packageForspecial/address-edit/main': () => import('./AddressEditPage.vue'),
} satisfies PageMap
