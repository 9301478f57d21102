/*
 * Maps the paths of the report pages to dynamic imports, so a page's component loads when it is
 * asked for.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForAsyncForDIZE/order-weekly-report'

export default {
  [`${area}/index`]: () => import('./OrderWeeklyReportPage.vue'),
  [`${area}/detail`]: () => import('./OrderWeeklyReportDetailPage.vue'),
  [`${area}/month`]: () => import('./OrderMonthReportPage.vue'),
} satisfies PageMap
