import type { Page } from '@/runtime/page'
import { LOGIN_HOME_PATH } from '@/core/login/login-token'
import { refusalText } from '@/core/requests/refusal'
import { showToast } from '@/runtime/feedback'
import { redirect, stayingOn } from '@/runtime/navigation'

/** The back end's text when the registration has to start again from the log-in. */
const START_AGAIN = '发生了异常错误，请刷新重试'
const SHOWN = 1500

/** `page`: the registration page. */
export async function showRegisterFailure(failure: unknown, page: Page): Promise<void> {
  const text = refusalText(failure) || '注册失败，请稍后重试'
  showToast(text, { duration: SHOWN })
  if (text !== START_AGAIN)
    return
  const isHere = stayingOn(page)
  await new Promise(resolve => setTimeout(resolve, SHOWN))
  if (isHere())
    await redirect(LOGIN_HOME_PATH)
}
