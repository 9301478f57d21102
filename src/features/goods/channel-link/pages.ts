/*
 * Maps a route to its page component, imported only when called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForWorkBox/channel-loading/main': () => import('./ChannelLoadingPage.vue'),
} satisfies PageMap
