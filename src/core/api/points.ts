/*
 * Reads the user's points, sign-in state and tasks, and reports finished tasks. Figures left out
 * by the back end become 0 and missing lists become empty, so a 0 can also mean that nothing was
 * sent.
 */
import { flag, listOf, number, record, text } from '../answer'
import { requestV3 } from '../request'

export const getPointOverview = () => requestV3({
  url: '/api/user_point/v1/user_point/overview',
  read: record({ point: number, point_value: number, exchange_rate: number, estimate_income_point: number }),
})

/**
 * A missing `sign` reads as false, like 0; only true, 1 and "1" give true.
 */
export const getSignStatus = () =>
  requestV3({ url: '/api/user_point/v1/sign/is_sign', read: record({ sign: flag }) })

/** `time`: the seconds left for these tasks. */
export const getNewcomerTasks = () => requestV3({
  url: '/api/user_point/v1/task/newcomer_task',
  read: record({ list: listOf(record({ id: number, title: text })), time: number }),
})

/** `total` is above 0 once the scene is finished. */
export const getPointSceneFinishList = (scene_id: number) => requestV3({
  url: '/api/user_point/v1/user_point/point_scene_finish_list',
  method: 'POST',
  payload: { scene_id },
  read: record({ total: number }),
})

export const finishPointTask = (payload: { id: string, source_id: number }) =>
  requestV3({ url: '/api/user_point/v1/task/finished', payload, ignoreDefaultErrorToast: true })
