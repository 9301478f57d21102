import { neededText, number, patchOf, record, text } from '@/core/requests/answer'
import { markTold, refusalText, wasTold } from '@/core/requests/refusal'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'

export interface LoginResult {
  /** May be empty; then it is a "bearer" token. */
  token_type: string
  token: string
  /** This login created the account. */
  is_register?: boolean
}

/** A request that was refused (`code`) or failed (`statusCode`). */
export interface LoginRefusal { code?: number, statusCode?: number, data?: { code?: number, message?: string } }

/** The back end's code for an unknown account … */
const NO_SUCH_ACCOUNT = 4015
/** … and the code that the screens get instead. */
export const UNKNOWN_ACCOUNT = 104015
/** No account belongs to this WeChat identity. */
export const WECHAT_NOT_REGISTERED = 5098
/** The phone number that asks for a login code is not registered. */
export const PHONE_NOT_REGISTERED = 5528

const tokenAnswer = record({ token_type: text, access_token: neededText })
const smsTokenAnswer = record({ token_type: text, access_token: neededText, is_register: (value: unknown) => value === true })

/** Screens tell an unknown account from the other refusals that share its code. */
function markUnknownAccount(refusal: unknown): never {
  const { code } = refusal as { code?: number }
  throw code === NO_SUCH_ACCOUNT ? { ...refusal as object, code: UNKNOWN_ACCOUNT } : refusal
}

export async function loginByPassword(payload: { username: string, password: string }): Promise<LoginResult> {
  const answer = await askV2({ url: '/zevo/api/login', method: 'POST', payload, read: tokenAnswer }).catch(markUnknownAccount)
  return { token_type: answer.token_type, token: answer.access_token }
}

export async function loginBySmsCode(payload: { phone: string, code: string }): Promise<LoginResult> {
  const answer = await askV2({ url: '/zevo/api/login/login_phone', method: 'POST', payload, read: smsTokenAnswer }).catch(markUnknownAccount)
  return { token_type: answer.token_type, token: answer.access_token, is_register: answer.is_register }
}

/** The whole answer, whatever its code: a token, or the WeChat identity that nobody registered with yet. */
export const loginByWechatCode = (payload: { wx_code: string }) => requestV2({
  url: '/zevo/api/v1/app_login/wx',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: patchOf({ token_type: text, access_token: text, union_id: text, open_id: text }),
})

/** The picture whose characters a registration needs before its SMS code is sent. */
export function fetchRegisterCaptcha(phone: string) {
  const payload = new FormData()
  payload.append('phone', phone)
  return askV2({
    url: '/zevo/api/login/register_captcha',
    method: 'POST',
    payload,
    // `expires_in`: seconds.
    read: record({ captcha_id: neededText, image: neededText, expires_in: number }),
  })
}

interface CodeRequest {
  scene: string
  phone: string
  register_type?: number
  captcha_id?: string
  captcha_code?: string
}

const codePaths: Record<string, string> = {
  login: '/zevo/api/login/update_pwd_code',
  change_password: '/zevo/api/login/update_pwd_code',
  register: '/zevo/api/login/register_code',
}

export async function sendSmsCode(request: CodeRequest, { ignoreDefaultErrorToast = false } = {}): Promise<unknown> {
  const url = codePaths[request.scene]
  if (!url)
    return Promise.reject(new Error(`no SMS code for "${request.scene}"`))
  const { scene, phone, register_type, captcha_id, captcha_code } = request
  const payload = scene === 'register' ? { phone, register_type, captcha_id, captcha_code } : request
  return (ignoreDefaultErrorToast ? askV2 : requestV2)({ url, method: 'POST', payload })
}

export const validateSmsCode = (payload: { phone: string, code: string }) =>
  askV2({ url: '/zevo/api/login/validate_code', method: 'POST', payload })

/** `allow`: no account holds the number yet. Undefined when the answer doesn't say. */
export const checkPhoneAccess = (payload: { phone: string, type?: number }) => requestV3({
  url: '/api/user/v1/auth/check_access',
  payload,
  read: record({ allow: value => typeof value === 'boolean' ? value : undefined }),
})

export interface RegisterFormPayload {
  share_id: string
  channel: string
  name: string
  phone: string
  code: string
  image: string
  unionid: string
  is_code: number
  team_type: number
  register_type: number
  promoter_invite_code: string
}

export async function registerAccount(payload: RegisterFormPayload): Promise<LoginResult> {
  const answer = await askV2({ url: '/zevo/api/login/register', method: 'POST', payload, read: tokenAnswer })
  return { token_type: answer.token_type, token: answer.access_token, is_register: true }
}

/** The user behind a WeChat identity. */
export const fetchAppLoginUserInfo = (payload: { open_id: string }) => requestV2({
  url: '/zevo/api/v1/app_login/get_userinfo',
  method: 'POST',
  payload,
  read: record({ nick_name: text, img_url: text }),
})

interface AppRegistration { name: string, image: string, open_id: string, unionid: string, phone: string, code: string }

/** An account for a phone number, with the name and picture of a WeChat identity where there is one. */
export async function appLoginRegister(payload: AppRegistration): Promise<LoginResult> {
  const answer = await requestV2({
    url: '/zevo/api/v1/app_login/register',
    method: 'POST',
    payload: { ...payload, apple_user_id: '', promoter_invite_code: '' },
    read: tokenAnswer,
  })
  return { token_type: answer.token_type, token: answer.access_token }
}

interface NewPassword { phone: string, code: string, password: string, password_confirmation: string }

/** A refusal says why in `data.message`. */
export const resetPassword = (payload: NewPassword) =>
  askV2({ url: '/zevo/api/login/updatePwd', method: 'POST', payload }).catch((refusal: object) => {
    const reason = refusalText(refusal)
    const explained = { ...refusal, data: { message: reason === '短信验证码错误' ? '验证码错误' : reason } }
    throw wasTold(refusal) ? markTold(explained) : explained
  })
