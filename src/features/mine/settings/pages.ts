/*
 * Connects the path of the settings page with a component loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageFormine/edit-mine-info/main': () => import('./SettingsPage.vue'),
} satisfies PageMap
