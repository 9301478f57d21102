/*
 * Signs people in by password, phone code or WeChat, and lets them reset a password. The handlers
 * are open, as they run before there is a token, and look people up in the world through find or
 * byPhone. A failed check refuses with its own code, and a successful login ends in loginOf.
 */
import type { Answers } from '../answers'
import type { Person } from '../world/people'
import type { World } from '../world/world'
import { open, refuse } from '../answers'
import { founder, SMS_CODE } from '../world/people'
import { register } from '../world/world'

const NO_SUCH_ACCOUNT = 4015
const WECHAT_NOT_REGISTERED = 5098
const PHONE_NOT_REGISTERED = 5528

/**
 * Deleted people are skipped, so their phone number counts as free and can be registered again.
 */
const find = (world: World, isMeant: (person: Person) => boolean) => world.people.find(person => !person.is_delete && isMeant(person))
const byPhone = (world: World, phone: string) => find(world, person => person.phone === phone)

/**
 * The random ending makes each login's token different, even for the same person.
 */
const loginOf = (person: Person) => ({ token_type: 'bearer', access_token: `demo-${person.id}-${Math.random().toString(36).slice(2)}` })

function checkCode(code: string, message = '验证码错误') {
  if (code !== SMS_CODE)
    refuse(5001, message)
}

export default {
  'POST /zevo/api/login': open(({ world, text }) => {
    const name = text('username')
    // One field takes either the username or the phone number. An unknown name is refused with
    // 4015 before the password is looked at.
    const person = find(world, ({ username, phone }) => name === username || name === phone)
      ?? refuse(NO_SUCH_ACCOUNT, '账号不存在')
    if (person.password !== text('password'))
      refuse(5002, '用户名或密码错误')
    return loginOf(person)
  }),
  'POST /zevo/api/login/login_phone': open(({ world, text }) => {
    const phone = text('phone')
    if (!/^1\d{10}$/.test(phone))
      refuse(5003, '请输入正确的手机号')
    // Must come before the lookup and registration below, so that a wrong code doesn't create an
    // account.
    checkCode(text('code'))
    const known = byPhone(world, phone)
    // An unknown phone is registered on the spot, and is_register is true only in that case.
    return { ...loginOf(known ?? register(world, phone)), is_register: !known }
  }),
  'POST /zevo/api/login/update_pwd_code': open(({ world, text }) => {
    // Only the "login" scene needs an existing account; other scenes pass for any number.
    if (text('scene') === 'login' && !byPhone(world, text('phone')))
      refuse(PHONE_NOT_REGISTERED, '该手机号未注册')
  }),
  'POST /zevo/api/login/validate_code': open(({ text }) => checkCode(text('code'))),
  'POST /zevo/api/login/updatePwd': open(({ world, text }) => {
    checkCode(text('code'), '短信验证码错误')
    const person = byPhone(world, text('phone')) ?? refuse(NO_SUCH_ACCOUNT, '账号不存在')
    if (text('password').length < 8 || text('password') !== text('password_confirmation'))
      refuse(5004, '两次密码不一致，或少于8个字符')
    // Reached only after the code, the account and both password entries have been checked; it
    // changes the stored person, so the next login needs the new password.
    person.password = text('password')
  }),
  // The phone's stand-in gives the code "wx1".
  'POST /zevo/api/v1/app_login/wx': open(({ world, text }) => text('wx_code') === 'wx1'
    ? loginOf(find(world, ({ id }) => id === founder.id)!)
    : refuse(WECHAT_NOT_REGISTERED, '微信未注册', { union_id: `union-${text('wx_code')}`, open_id: `open-${text('wx_code')}` })),
  'GET /zevo/api/logout': open(() => null),
  'GET /api/user/v1/auth/check_access': open(({ world, text }) => ({ allow: !byPhone(world, text('phone')) })),
} satisfies Answers
