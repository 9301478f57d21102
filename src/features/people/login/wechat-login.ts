/*
 * Trades a code from the WeChat app for an answer of the back end, which leads into the app, to
 * the registration or to a failure text.
 */
import { guarded } from '@/core/requests/guarded'
import { isAccepted } from '@/core/requests/refusal'
import { SERVER_TROUBLE } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { getWechatCode, isWechatInstalled } from '@/phone/wechat'
import { showToast } from '@/runtime/feedback'
import { push, stayingOn } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { loginByWechatCode, WECHAT_NOT_REGISTERED } from './api'
import { loginFailureText } from './login-failure'
import { completeLogin } from './login-success'

/** Logs in with the WeChat identity; users without an account go on to register. */
export const loginWithWechatApp = guarded(async () => {
  if (!await isWechatInstalled())
    return showToast('请先安装微信')
  // Taken before the first long wait, to tell afterwards whether the user has stayed.
  const isHere = stayingOn()
  const wx_code = await getWechatCode().catch(() => '')
  // A failed authorization has become an empty text above and ends here as well.
  if (!wx_code)
    return showToast('授权登陆失败')
  const answer = await loginByWechatCode({ wx_code }).catch((failure: object) => showToast(loginFailureText(failure)))
  // A user who has gone back isn't logged in.
  if (!answer || !isHere())
    return
  const { access_token, token_type = '', union_id, open_id } = answer.data ?? {}
  // A token decides first, whatever the code says. An accepted answer without one, unless it asks
  // for registration, is told as `SERVER_TROUBLE`.
  if (access_token)
    await completeLogin({ token_type, token: access_token }, 'return')
  else if (answer.code === WECHAT_NOT_REGISTERED)
    await push(`/subpackages/packageForUser/register-tel/main?${buildQuery({ unionid: union_id, openid: open_id })}`)
  else
    tellFailure(isAccepted(answer) ? undefined : answer, SERVER_TROUBLE)
})
