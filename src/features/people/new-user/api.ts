/*
 * Reports a point scene as finished; `business_id` may be an empty text.
 */
import { requestV3 } from '@/core/requests/request'

export const claimPointScene = (payload: { scene_id: number, business_id: number | '' }) =>
  requestV3({ url: '/api/user_point/v1/user_point/point_scene_finish', method: 'POST', payload })
