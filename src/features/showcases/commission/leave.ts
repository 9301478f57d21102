import { getPages } from '@/runtime/navigation'
import { openShowcaseManagement } from '@/trade/showcases/showcase-routes'

/** Whoever came by a link goes on to the showcases; false: the header goes back by itself. */
export const leaveToShowcases = (): boolean => getPages().length < 2 && openShowcaseManagement({ navigationType: 'reLaunch' })
