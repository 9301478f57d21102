import { neededText, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'

export const INVITATION_EXPIRED = 5514
/** Codes about the invited user: */
export const ALREADY_MEMBER = 5517
export const IN_ANOTHER_COMPANY = 5518
export const PHONE_BOUND_ELSEWHERE = 5525
export const WECHAT_BOUND_ELSEWHERE = 5526

const inviteInfo = patchOf({ founder_img: text, founder_name: text, team_name: text })

export const fetchInviteInfo = (payload: { invite_code: string }) =>
  requestV2({ url: '/zevo/api/v1/user/get_invite_info', payload, ignoreDefaultErrorToast: true, read: inviteInfo })

/** The company that a person must leave before they can join another. */
export interface TeamConflict { current_company_id: number, current_team_name: string, is_founder: number }

/** The answer to a join: a login, the user's WeChat identity, or their present company. */
const joined = patchOf({
  token_type: text,
  access_token: text,
  unionid: text,
  openid: text,
  team_name: text,
  current_company_id: number,
  current_team_name: text,
  is_founder: number,
})
export type JoinAnswer = ReturnType<typeof joined>

export const conflictOf = ({ current_company_id = 0, current_team_name = '', is_founder = 0 }: JoinAnswer = {}): TeamConflict =>
  ({ current_company_id, current_team_name, is_founder })

/** `code`: a fresh one from WeChat. A user with an account joins at once. */
export const validateWechatRegistration = (payload: { invite_code: string, code: string }) =>
  requestV2({ url: '/zevo/api/applet/validate_wechat_registration', payload, ignoreDefaultErrorToast: true, read: joined })

export interface EmployeeRegistration {
  invite_code: string
  unionid: string
  openid: string
  name: string
  image: string
  phone: string
  code: string
  /** Joins with the account that the WeChat identity already has. */
  use_exist_phone: boolean
}

export const employeeRegister = (payload: EmployeeRegistration) =>
  requestV2({ url: '/zevo/api/login/employee_register', method: 'POST', payload, ignoreDefaultErrorToast: true, read: joined })

/** Rejects when the WeChat identity has no account. */
export const wechatAppletLogin = (code: string) => askV2({
  url: '/zevo/api/wechat/applet_new_login',
  payload: { code, isTokenNotRequired: true },
  read: record({ token_type: text, access_token: neededText }),
})
