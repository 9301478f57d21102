/*
 * Connects the paths of the notice settings and the silence settings with components loaded on
 * demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageFormine/notice-manager/main': () => import('./NoticeManagerPage.vue'),
  'subpackages/packageFormine/notice-dnd-setting/main': () => import('./NoticeDndSetting.vue'),
} satisfies PageMap
