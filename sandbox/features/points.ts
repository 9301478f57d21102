import type { Answers } from '../answers'

export default {
  'GET /api/user_point/v1/user_point/overview': () => ({ point: 1280, point_value: 12.8, exchange_rate: 100, estimate_income_point: 240 }),
  'GET /api/user_point/v1/sign/is_sign': () => ({ sign: false }),
  'GET /api/user_point/v1/task/newcomer_task': () => ({ list: [], time: 0 }),
  'POST /api/user_point/v1/user_point/point_scene_finish_list': () => ({ total: 1 }),
  'GET /zentrova/v1/activity_user/info': () => ({ platform_id: 8, sign_up: 0 }),
} satisfies Answers
