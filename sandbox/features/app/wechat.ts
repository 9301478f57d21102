import type { Answers } from '../../answers'
import { open } from '../../answers'
import { openIdOf } from '../../world/wechat'

export default {
  'GET /api/user/v1/auth/code_to_mini_openid': open(({ text }) => ({ openid: openIdOf(text('code')) })),
} satisfies Answers
