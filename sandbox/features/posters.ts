import type { Answers } from '../answers'

export default {
  /** Keeps what a poster shows; the poster's page asks for it by the key. */
  'GET /api/user/v1/activity/params_encode': () => ({ key: 'k1' }),
} satisfies Answers
