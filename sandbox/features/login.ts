import type { Answers } from '../answers'
import type { World } from '../world/index'
import { open, refuse, tokenOf } from '../answers'
import { newcomer, SMS_CODE } from '../world/people'

const NO_SUCH_ACCOUNT = 4015
const WECHAT_NOT_REGISTERED = 5098
const PHONE_NOT_REGISTERED = 5528

const byPhone = (world: World, phone: string) => world.people.find(person => person.phone === phone)

function checkCode(code: string) {
  if (code !== SMS_CODE)
    refuse(5001, '验证码错误')
}

export default {
  'POST /zevo/api/login': open(({ world, text }) => {
    const name = text('username')
    const person = world.people.find(({ username, phone }) => name === username || name === phone)
      ?? refuse(NO_SUCH_ACCOUNT, '账号不存在')
    if (person.password !== text('password'))
      refuse(5002, '用户名或密码错误')
    return { token_type: 'bearer', access_token: tokenOf(person) }
  }),
  'POST /zevo/api/login/login_phone': open(({ world, text }) => {
    checkCode(text('code'))
    const known = byPhone(world, text('phone'))
    const person = known ?? { ...newcomer, id: 2000 + world.people.length, phone: text('phone'), username: text('phone'), nickname: '新用户' }
    if (!known)
      world.people.push(person)
    return { token_type: 'bearer', access_token: tokenOf(person), is_register: !known }
  }),
  'POST /zevo/api/login/update_pwd_code': open(({ world, text }) => {
    if (text('scene') === 'login' && !byPhone(world, text('phone')))
      refuse(PHONE_NOT_REGISTERED, '该手机号未注册')
  }),
  'POST /zevo/api/login/validate_code': open(({ text }) => checkCode(text('code'))),
  'POST /zevo/api/login/updatePwd': open(({ world, text }) => {
    if (text('code') !== SMS_CODE)
      refuse(5001, '短信验证码错误')
    const person = byPhone(world, text('phone')) ?? refuse(NO_SUCH_ACCOUNT, '账号不存在')
    person.password = text('password')
  }),
  // The phone's stand-in gives the code "wx1": the founder's WeChat.
  'POST /zevo/api/v1/app_login/wx': open(({ world, text }) => text('wx_code') === 'wx1'
    ? { token_type: 'bearer', access_token: tokenOf(world.people[0]!) }
    : refuse(WECHAT_NOT_REGISTERED, '微信未注册', { union_id: `union-${text('wx_code')}`, open_id: `open-${text('wx_code')}` })),
  'GET /zevo/api/logout': () => null,
  'GET /api/user/v1/auth/check_access': open(({ world, text }) => ({ allow: !byPhone(world, text('phone')) })),
} satisfies Answers
