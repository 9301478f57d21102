/*
 * Derives an openid from the code that was sent, and reports firework help for users whose company
 * id is above 0.
 */
import type { Answers } from '../answers'
import { open } from '../answers'
import { openIdOf } from '../world/wechat'

export default {
  'GET /api/user/v1/auth/code_to_mini_openid': open(({ text }) => ({ openid: openIdOf(text('code')) })),
  /** Friends have helped whoever has colleagues. */
  'GET /api/user/v1/activity/get_firework_help': ({ user }) => ({ has_help: user.company_id > 0 }),
} satisfies Answers
