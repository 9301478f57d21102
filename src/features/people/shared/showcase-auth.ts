/*
 * Checks for WeChat, then launches the mini-program with the front page's route and options plus
 * the parameters that start the authorisation.
 */
import { isWechatInstalled, launchMiniProgram } from '@/phone/wechat'
import { showToast } from '@/runtime/feedback'
import { frontPage } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { showcaseAuthGhId, showcaseAuthName, webEditionUrl } from '@/settings'

/** Opens the mini-program in which product windows are authorised, at the page that the user is on. */
export async function launchShowcaseAuthMiniProgram(): Promise<void> {
  // Noted before anything is awaited, so navigating meanwhile doesn't change the target.
  const page = frontPage()
  if (!await isWechatInstalled())
    return showToast('未安装微信,无法打开对应小程序')
  try {
    if (!page)
      throw new Error('no page')
    await launchMiniProgram({
      userName: showcaseAuthGhId,
      path: `${page.route}?${buildQuery({ ...page.options, platform: 'weixin', platformId: '10', autoOpenWindowAuth: '1' })}`,
      type: 0,
      webUrl: webEditionUrl,
    })
  }
  catch (failure) {
    // A user who cancels gets no message; other failures, also a missing page, show the toast.
    if (!/cancel/i.test(String((failure as Error | undefined)?.message)))
      showToast(`打开${showcaseAuthName}失败，请重试`)
  }
}
