/*
 * Sends a logged-in user to the operator's mini-program to authorise a showcase. A guest goes to
 * the login and the attempt ends there; otherwise a dialog must be confirmed before WeChat opens,
 * with the current page's path and query passed along.
 */
import { LoginTokenStore } from '@/core/login-token'
import { PlatformId } from '@/core/platforms'
import { parseUrl } from '@/core/showcase-routes'
import { isWechatInstalled, launchMiniProgram } from '@/phone/wechat'
import { showModal, showToast } from '@/runtime/feedback'
import { buildQuery } from '@/runtime/query'
import { showcaseMiniProgram, webEditionUrl } from '../settings'

/** Opens the operator's mini-program at the page that is in front here. */
async function launch(): Promise<void> {
  if (!await isWechatInstalled())
    return showToast('未安装微信,无法打开对应小程序')
  const { path, query } = parseUrl(LoginTokenStore.getCurrentFullPath())
  // The fixed values come after the spread, so they win over parameters of the same name in the
  // current address.
  const target = { ...query, platform: 'weixin', platformId: PlatformId.WEIXIN, autoOpenWindowAuth: 1 }
  try {
    await launchMiniProgram({
      userName: showcaseMiniProgram.ghId,
      path: `${path.slice(1)}?${buildQuery(target)}`,
      type: 0,
      webUrl: webEditionUrl,
    })
  }
  catch (failure) {
    // A failure whose message contains "cancel", in any case, stays silent; one without a message
    // still shows the toast.
    if (!/cancel/i.test(String((failure as Error | undefined)?.message)))
      showToast(`打开${showcaseMiniProgram.name}失败，请重试`)
  }
}

/** Talents open their showcase to the app in WeChat. */
export async function authoriseShowcase(): Promise<void> {
  if (!LoginTokenStore.getLoginStatus()) {
    LoginTokenStore.goLogin()
    return
  }
  const answer = await showModal({
    title: '橱窗授权',
    content: `请前往“${showcaseMiniProgram.name}”小程序进行橱窗授权`,
    confirmText: '立即前往',
  })
  if (answer === 'confirm')
    await launch()
}
