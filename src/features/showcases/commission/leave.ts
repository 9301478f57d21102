import { openShowcaseManagement } from '@/core/showcase-routes'
import { getPages } from '@/runtime/navigation'

/** Whoever came by a link goes on to the showcases; false: the header goes back by itself. */
export const leaveToShowcases = (): boolean => getPages().length < 2 && openShowcaseManagement({ navigationType: 'reLaunch' })
