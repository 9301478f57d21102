import type { HttpResponse } from '@/phone/http'
import { isForUsers, refusalReason } from '@/core/requests/refusal'
import { HttpFailure } from '@/phone/http'

const causes: [RegExp, string][] = [
  [/timeout|timed out/i, '登录请求超时，请稍后重试'],
  [/url not in domain list/i, '登录服务暂时不可用，请稍后重试'],
  [/request:fail|network|net::|ssl|fail connect/i, '网络连接异常，请检查网络后重试'],
]

/** Technical texts that users should not see. */
const isTechnical = (text: string) => text.length > 80 || /[\r\n]|^(?:TypeError|ReferenceError|Error):/i.test(text)

/** Why a login failed, as a text for the user. */
export function loginFailureText(failure: object | HttpResponse): string {
  const said = refusalReason(failure)
  const candidate = said || (failure instanceof HttpFailure ? failure.errMsg : '')
  const cause = causes.find(([pattern]) => pattern.test(candidate))
  return cause?.[1] ?? (isForUsers(said) && !isTechnical(said) ? said : '登录失败，请稍后重试')
}
