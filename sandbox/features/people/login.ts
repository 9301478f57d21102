/*
 * Answers the requests that let a visitor into an account: by password, SMS code or WeChat, or by
 * registering, and also password changes and the picture captcha. The handlers share the people of
 * the world, where lookups pass over deleted accounts. A handler refuses at its first failed
 * check, so the order of the checks decides which message the visitor sees, and the ways in end at
 * loginOf, which makes the token. A WeChat user without an account is refused with the ids that
 * the app's register route takes later to bind the new person. Captchas need no storage, because
 * the id holds its time of issue and the text follows from the id.
 */
import type { Answers } from '../../answers'
import type { Person } from '../../world/people'
import type { World } from '../../world/world'
import { Buffer } from 'node:buffer'
import { open, refuse, takes } from '../../answers'
import { captchaPicture, captchaText } from '../../captcha'
import { avatarOf } from '../../pictures'
import { int, text, words } from '../../takes'
import { EXPIRED_CODE, SHORT_SMS_CODE, SMS_CODE } from '../../world/people'
import { bindWechat, openIdOf, personOfWechat, unionOf } from '../../world/wechat'
import { register } from '../../world/world'

const NO_SUCH_ACCOUNT = 4015
const WECHAT_NOT_REGISTERED = 5098
const PHONE_NOT_REGISTERED = 5528

/**
 * Deleted people stay in the list with is_delete set. Skipping them here keeps them from logging
 * in and frees their phone number for a new account.
 */
const find = (world: World, isMeant: (person: Person) => boolean) => world.people.find(person => !person.is_delete && isMeant(person))
const byPhone = (world: World, phone: string) => find(world, person => person.phone === phone)

/**
 * The person's id sits in the middle of the token, and the random tail makes two logins of the
 * same person differ.
 */
export const loginOf = (person: Person) => ({ token_type: 'bearer', access_token: `demo-${person.id}-${Math.random().toString(36).slice(2)}` })

function checkCode(code: string, message = '验证码错误') {
  // The expired code has to be compared first, or it would be reported as merely wrong by the
  // check below.
  if (code === EXPIRED_CODE)
    refuse(5005, '验证码已过期')
  if (code !== SMS_CODE)
    refuse(5001, message)
}

/** s */
const CAPTCHA_LIFE = 120
/**
 * The id starts with its time of issue in base 36, and parseInt stops at the dash. An id "lfls-x"
 * gives 1,000,000 ms, so it is accepted until just before 1,120,000 ms. An id without a readable
 * number gives NaN, and that comparison is false, so it counts as stale.
 */
const isFresh = (captchaId: string) => Date.now() - Number.parseInt(captchaId, 36) < CAPTCHA_LIFE * 1000

/** A new account, or the reason why there can't be one. */
export function enrol(world: World, phone: string, code: string, nickname: string): Person {
  // The code is checked before the phone, so a wrong code is what gets reported when both are
  // wrong.
  checkCode(code)
  // Eleven digits, starting with 1 and then 3 to 9.
  if (!/^1[3-9]\d{9}$/.test(phone))
    refuse(5003, '请输入正确的手机号')
  // This must come before register, which would otherwise make a second account for the number.
  if (byPhone(world, phone))
    refuse(5006, '该手机号已注册，请直接登录')
  const person = register(world, phone)
  // An empty nickname keeps the one that register gave.
  person.nickname = nickname || person.nickname
  return person
}

export default {
  'POST /zevo/api/login': takes({ username: words, password: words }, open(({ world, text }) => {
    const name = text('username')
    // One field serves for both username and phone. As refuse doesn't return, person is always set
    // below.
    const person = find(world, ({ username, phone }) => name === username || name === phone)
      ?? refuse(NO_SUCH_ACCOUNT, '账号不存在')
    if (person.password !== text('password'))
      refuse(5002, '用户名或密码错误')
    return loginOf(person)
  })),
  'POST /zevo/api/login/login_phone': takes({ phone: text, code: text }, open(({ world, text }) => {
    const phone = text('phone')
    if (!/^1\d{10}$/.test(phone))
      refuse(5003, '请输入正确的手机号')
    checkCode(text('code'))
    // Looked up before register runs, because is_register has to tell whether the number was
    // unknown until now.
    const known = byPhone(world, phone)
    return { ...loginOf(known ?? register(world, phone)), is_register: !known }
  })),
  'POST /zevo/api/login/update_pwd_code': takes({ phone: text, 'scene?': text }, open(({ world, text }) => {
    // Only the login scene needs an existing account; a request for any other scene passes.
    if (text('scene') === 'login' && !byPhone(world, text('phone')))
      refuse(PHONE_NOT_REGISTERED, '该手机号未注册')
  })),
  'POST /zevo/api/login/validate_code': takes({ phone: text, code: text }, open(({ text }) => checkCode(text('code')))),
  'POST /zevo/api/login/updatePwd': takes({ phone: text, code: text, password: words, password_confirmation: words }, open(({ world, text }) => {
    // The settings ask for the code that they have verified before.
    if (text('code') !== SHORT_SMS_CODE)
      checkCode(text('code'), '短信验证码错误')
    // The code has been accepted by now, so an unknown number is reported only to someone who sent
    // a valid code.
    const person = byPhone(world, text('phone')) ?? refuse(NO_SUCH_ACCOUNT, '账号不存在')
    // Both faults share one message. Seven equal characters are refused, and so are eight that
    // differ from the confirmation.
    if (text('password').length < 8 || text('password') !== text('password_confirmation'))
      refuse(5004, '两次密码不一致，或少于8个字符')
    // Written to the person in the world, so the next password login compares with the new one.
    person.password = text('password')
  })),
  'POST /zevo/api/login/verify_phone': takes({ phone: text, code: text, 'from?': 'withdraw' }, ({ user, text }) => {
    // This route isn't wrapped in open and works on the calling user: the phone must be their own,
    // and only the short code counts.
    if (text('phone') !== user.phone || text('code') !== SHORT_SMS_CODE)
      refuse(5001, '验证码错误')
  }),

  'POST /zevo/api/v1/app_login/wx': takes({ wx_code: text }, open(({ world, text }) => {
    const union = unionOf(text('wx_code'))
    // The refusal carries both ids, so that the client can send them back as unionid and open_id
    // when it registers.
    return loginOf(personOfWechat(world, union)
      ?? refuse(WECHAT_NOT_REGISTERED, '微信未注册', { union_id: union, open_id: openIdOf(text('wx_code')) }))
  })),
  'GET /zevo/api/wechat/applet_new_login': takes({ code: text }, open(({ world, text }) => {
    // Unlike the app's route, this one sends the union id as the bare data of the refusal, not
    // inside an object.
    const union = unionOf(text('code'))
    return loginOf(personOfWechat(world, union) ?? refuse(WECHAT_NOT_REGISTERED, '微信未注册', union))
  })),
  'POST /zevo/api/v1/app_login/get_userinfo': takes({ open_id: text }, open(() => ({ nick_name: '微信里的小麦', img_url: avatarOf('麦') }))),

  'POST /zevo/api/login/register_captcha': takes({ phone: text }, open(() => {
    // The time must come first, as isFresh reads it back from there. The random part gives two
    // captchas of the same millisecond different ids.
    const captcha_id = `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`
    return { captcha_id, image: Buffer.from(captchaPicture(captchaText(captcha_id))).toString('base64'), expires_in: CAPTCHA_LIFE }
  })),
  'POST /zevo/api/login/register_code': takes({ phone: text, register_type: int, captcha_id: text, captcha_code: text }, open(({ text }) => {
    const id = text('captcha_id')
    // The expected text is worked out again from the id, so nothing has to be remembered between
    // the two requests.
    if (!isFresh(id) || text('captcha_code') !== captchaText(id))
      refuse(5007, '图形验证码错误')
  })),
  'POST /zevo/api/v1/app_login/register': takes({ name: words, image: text, open_id: text, unionid: text, apple_user_id: '', phone: text, code: text, promoter_invite_code: '' }, open(({ world, text }) => {
    const person = enrol(world, text('phone'), text('code'), text('name'))
    // Binding comes after enrol, so a refused registration leaves no WeChat link behind.
    bindWechat(world, text('unionid'), person)
    return loginOf(person)
  })),
  'POST /zevo/api/login/register': takes({ share_id: text, channel: text, name: words, phone: text, code: text, image: text, unionid: text, is_code: int, team_type: int, register_type: int, promoter_invite_code: text }, open(({ world, text }) => loginOf(enrol(world, text('phone'), text('code'), text('name'))))),
  'GET /api/promoter_center/v1/center/promoter_info': takes({ invite_code: text }, open(({ world, text }) => {
    // Builds the code of each person and compares, instead of parsing the one received. The
    // profile's query_my_code hands out codes of the same form.
    const inviter = world.people.find(({ id }) => text('invite_code') === `VQ${id}`) ?? refuse(404, '邀请人不存在')
    return { company_avatar: avatarOf(inviter.nickname), company_name: inviter.nickname }
  })),

  'GET /zevo/api/logout': open(() => null),
  'GET /api/user/v1/auth/check_access': takes({ phone: text, 'type?': 2 }, open(({ world, text }) => ({ allow: !byPhone(world, text('phone')) }))),
} satisfies Answers
