import { getPages } from '@/runtime/navigation'
import { openShowcaseManagement } from '@/trade/showcases/showcase-routes'

/** Opens the showcases when the page was opened by a link; false when the header can go back normally. */
export const leaveToShowcases = (): boolean => getPages().length < 2 && openShowcaseManagement({ navigationType: 'reLaunch' })
