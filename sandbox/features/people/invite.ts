/*
 * Lets people join a company by invitation code and leave it again. The app first shows who
 * invites, then checks the WeChat code: a known person joins at once, while an unknown one gets
 * the WeChat ids back and sends them along when registering. Both ways go through `invitationOf`,
 * which rejects unknown and expired codes, and `join`, which writes the membership into the
 * person. Leaving has a check and a final step, both depending on the wallet balance that a
 * founder would lose.
 */
import type { Answers, Call } from '../../answers'
import type { Invitation } from '../../world/company'
import type { Person } from '../../world/people'
import type { World } from '../../world/world'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, text, words } from '../../takes'
import { companyName, roles } from '../../world/company'
import { founder, founderWithoutAccounts } from '../../world/people'
import { balanceOf } from '../../world/wallet'
import { bindWechat, leaveCompany, openIdOf, personOfWechat, unionOf } from '../../world/wechat'
import { enrol, loginOf } from './login'

const EXPIRED = 5514
const ALREADY_MEMBER = 5517
const IN_ANOTHER_COMPANY = 5518
const PHONE_BOUND_ELSEWHERE = 5525
const WECHAT_BOUND_ELSEWHERE = 5526

/**
 * Infinity lies after any date, so these invitations don't run out. TEAMOLD overrides it with 0
 * and is thus expired from the start.
 */
const forever = { group: 0, role: 3, expires: Infinity }
/** Invitations that are always there; those that the team page makes come from the world. */
const standing: Record<string, Invitation> = {
  TEAM601: { ...forever, company: founder.company_id, user: founder.id },
  TEAM602: { ...forever, company: founderWithoutAccounts.company_id, user: founderWithoutAccounts.id },
  TEAMOLD: { ...forever, company: founder.company_id, user: founder.id, expires: 0 },
}

/**
 * A number because it also goes into the answer as `is_founder`; elsewhere it serves as a
 * condition.
 */
const isFounder = (person: Person) => Number(person.role_name === '公司负责人')

function invitationOf(world: World, code: string): Invitation {
  // An invitation made in the world wins over a standing one with the same code.
  const invitation = world.invitations.get(code) ?? standing[code] ?? refuse(5513, '邀请码不存在')
  return invitation.expires > Date.now() ? invitation : refuse(EXPIRED, '邀请码已过期')
}

/** Adds the person to the team, unless they already belong to a company. */
function join(world: World, person: Person, { company, group, role }: Invitation): void {
  // Has to come before the next check, which would otherwise report a member of this very team as
  // belonging to another one.
  if (person.company_id === company)
    refuse(ALREADY_MEMBER, '您已加入该团队')
  // A falsy `company_id` means that the person belongs to no company. The extra data tells the app
  // which team stands in the way.
  if (person.company_id) {
    refuse(IN_ANOTHER_COMPANY, '您已加入其他团队', {
      current_company_id: person.company_id,
      current_team_name: companyName(world, person.company_id),
      is_founder: isFounder(person),
    })
  }
  // The invitation holds the number of the role, the person its name, hence the look-up in
  // `roles`.
  Object.assign(person, { company_id: company, group_id: group, role_name: roles.find(({ role_id }) => role_id === role)?.role_name })
}

/** The amount, in cents, that the wallet loses when this person leaves: the founder takes the company's money along. */
const lossOf = (call: Call) => isFounder(call.user) ? balanceOf(call) : 0

/**
 * 13800000001 becomes 138****0001. A text without eleven digits in a row is returned unchanged.
 */
const masked = (phone: string) => phone.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

export default {
  'GET /zevo/api/v1/user/get_invite_info': takes({ invite_code: text }, open(({ world, text }) => {
    const { company, user } = invitationOf(world, text('invite_code'))
    const inviter = world.people.find(({ id }) => id === user)
    return { founder_img: avatarOf(inviter?.nickname ?? ''), founder_name: inviter?.nickname, team_name: companyName(world, company) }
  })),

  'GET /zevo/api/applet/validate_wechat_registration': takes({ invite_code: text, code: text }, open(({ world, text }) => {
    // The invitation is checked first, so a dead code is refused before the WeChat user is looked
    // up.
    const invitation = invitationOf(world, text('invite_code'))
    const unionid = unionOf(text('code'))
    const person = personOfWechat(world, unionid)
    if (!person)
      return { unionid, openid: openIdOf(text('code')) }
    join(world, person, invitation)
    return loginOf(person)
  })),

  'POST /zevo/api/login/employee_register': takes({ invite_code: text, unionid: text, openid: text, name: words, image: text, phone: text, code: text, use_exist_phone: flag }, open(({ world, text }) => {
    const invitation = invitationOf(world, text('invite_code'))
    const known = personOfWechat(world, text('unionid'))
    // A known WeChat user must agree to go on with the phone already bound to it. The flag arrives
    // as text, so it is compared with 'true'.
    if (known && text('use_exist_phone') !== 'true')
      refuse(WECHAT_BOUND_ELSEWHERE, `该微信已绑定手机号${masked(known.phone)}`)
    // The phones of deleted people are free to be used again.
    if (!known && world.people.some(({ phone, is_delete }) => phone === text('phone') && !is_delete))
      refuse(PHONE_BOUND_ELSEWHERE, '该手机号已绑定其他微信')
    // `enrol` runs for new people only; for a known person the phone, code and name of the request
    // are not used.
    const person = known ?? enrol(world, text('phone'), text('code'), text('name'))
    bindWechat(world, text('unionid'), person)
    join(world, person, invitation)
    return { ...loginOf(person), team_name: companyName(world, invitation.company) }
  })),

  'POST /zevo/api/v1/staff/self_delete_check': (call) => {
    const balance = lossOf(call)
    // The balance is sent in both cases: with the refusal so that the app can name the amount,
    // otherwise as 0.
    return balance ? refuse(4036, '钱包还有余额', { sample_apply: 0, balance }) : { sample_apply: 0, balance }
  },
  'POST /zevo/api/v1/staff/self_delete': takes({ pass: text }, (call) => {
    // The balance is worked out anew instead of relying on the earlier check. `pass` set to
    // 'balance' says that the user accepts the loss.
    if (lossOf(call) && call.text('pass') !== 'balance')
      refuse(4036, '钱包还有余额')
    leaveCompany(call.world, call.user)
  }),
} satisfies Answers
