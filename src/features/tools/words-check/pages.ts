/*
 * Maps the route of the words check to its page, loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForToolbox/words-check/main': () => import('./WordsCheckPage.vue'),
} satisfies PageMap
