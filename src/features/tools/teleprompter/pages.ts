/*
 * Maps the routes of the teleprompter to their pages, each loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

const TOOLBOX = 'subpackages/packageForToolbox/'
const FLOAT = 'subpackages/packageForWorkBox/autocue-xfsz/'

export default {
  [`${TOOLBOX}autocue/main`]: () => import('./AutocuePage.vue'),
  [`${TOOLBOX}autocue-log/main`]: () => import('./AutocueLogPage.vue'),
  // Portrait and landscape share one component and differ only in the route, which `openScript`
  // picks from the kept screen mode.
  [`${TOOLBOX}autocue-detail/main`]: () => import('./PlayerPage.vue'),
  [`${TOOLBOX}autocue-detail/landscape`]: () => import('./PlayerPage.vue'),
  [`${FLOAT}main`]: () => import('./FloatSettingPage.vue'),
  [`${FLOAT}xf`]: () => import('./FloatWindowPage.vue'),
} satisfies PageMap
