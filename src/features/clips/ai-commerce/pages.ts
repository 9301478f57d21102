/*
 * Maps the three pages of the cooperation to functions that import their components on demand.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForAiCommerce'

export default {
  [`${area}/landing/main`]: () => import('./AiCommerceLanding.vue'),
  [`${area}/apply-authorization/main`]: () => import('./AiCommerceApplyPage.vue'),
  [`${area}/coop-bind/main`]: () => import('./AiCommerceCoopBindPage.vue'),
} satisfies PageMap
