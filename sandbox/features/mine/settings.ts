/*
 * Changes a user's phone number in two requests: the first checks only its form, the second checks
 * the code and that the number is free, then stores it.
 */
import type { Answers } from '../../answers'
import { refuse, takes } from '../../answers'
import { text } from '../../takes'
import { SHORT_SMS_CODE } from '../../world/people'

export default {
  'POST /zevo/api/common/update_phone_code': takes({ phone: text }, ({ text }) => {
    if (!/^1[3-9]\d{9}$/.test(text('phone')))
      refuse(5003, '请输入正确的手机号')
  }),
  'POST /zevo/api/common/update_phone': takes({ phone: text, code: text, step: 2 }, ({ world, user, text }) => {
    if (text('code') !== SHORT_SMS_CODE)
      refuse(5001, '验证码错误')
    // People marked is_delete do not keep their number occupied.
    if (world.people.some(({ phone, is_delete }) => phone === text('phone') && !is_delete))
      refuse(5006, '该手机号已注册')
    user.phone = text('phone')
  }),
} satisfies Answers
