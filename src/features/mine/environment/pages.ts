/*
 * Maps the environment page's route to its lazy import.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'pages/app-env-switch/main': () => import('./AppEnvSwitchPage.vue'),
} satisfies PageMap
