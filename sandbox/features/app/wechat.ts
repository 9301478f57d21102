/*
 * Turns a WeChat login code into an open id; it needs no login itself.
 */
import type { Answers } from '../../answers'
import { open, takes } from '../../answers'
import { text } from '../../takes'
import { openIdOf } from '../../world/wechat'

export default {
  'GET /api/user/v1/auth/code_to_mini_openid': takes({ code: text }, open(({ text }) => ({ openid: openIdOf(text('code')) }))),
} satisfies Answers
