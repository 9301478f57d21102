import type { ShareCard } from '@/phone/share'
import type { MiniProgram } from '@/phone/wechat'
import { markTold } from '@/core/requests/refusal'
import { shareCard } from '@/phone/share'
import { storage } from '@/phone/storage'
import { getWechatCode, isWechatInstalled, launchMiniProgram } from '@/phone/wechat'
import { showToast } from '@/runtime/feedback'
import { buildEnv, miniProgramVersion, webEditionUrl, wechatAppId, wechatGhId } from '@/settings'
import { requireLogin } from '../login/require-login'
import { record, text } from '../requests/answer'
import { requestV3 } from '../requests/request'

const TOOLBOX_PATH = '/subpackages/packageForWorkBox/toolbox/main'

interface Launch {
  appId?: string
  ghId?: string
  path?: string
  /** Further data for the mini-program. */
  extraData?: Record<string, unknown>
}

/**
 * Without a `ghId`, opens the app's own mini-program; if `appId` names another one, on its toolbox page. Returns false
 * when nothing opened; the user has then read the reason.
 */
export async function launchWechatMiniProgram({ appId = '', ghId = '', path = '', extraData }: Launch): Promise<boolean> {
  if (!await isWechatInstalled()) {
    showToast('未安装微信,无法打开对应小程序')
    return false
  }
  try {
    await launchMiniProgram({
      userName: ghId || wechatGhId,
      path: ghId || appId === wechatAppId ? path : TOOLBOX_PATH,
      type: 0,
      webUrl: webEditionUrl,
      ...extraData && { extraData },
    })
    return true
  }
  catch {
    showToast('小程序打开失败，请重试')
    return false
  }
}

const versions = { release: 0, develop: 1, trial: 2 } as const satisfies Record<string, MiniProgram['type']>

interface Target {
  /** For apps, WeChat needs the original id ("gh_…") here. */
  appId: string
  path?: string
  extraData?: Record<string, unknown>
}

/** Opens another company's mini-program. Rejects when that fails. With `needLogin`, a guest is asked to log in instead. */
export async function navigateToWechatMiniProgram(
  { appId, path = '', extraData = {} }: Target,
  needLogin = false,
  envVersion: keyof typeof versions = miniProgramVersion,
): Promise<void> {
  if (!appId)
    throw new Error('appId是必须参数')
  if (needLogin && !await requireLogin())
    return
  try {
    await launchMiniProgram({ userName: appId, path, extraData, type: versions[envVersion] })
  }
  catch (failure) {
    throw new Error(`跳转失败: ${failure instanceof Error ? failure.message : JSON.stringify(failure)}`)
  }
}

/** Sends a card of the app's own mini-program to a WeChat chat. Rejects when it isn't sent; without WeChat, also shows a message. */
export async function shareMiniProgramToWechat(card: ShareCard): Promise<void> {
  if (!await isWechatInstalled()) {
    showToast('请先安装微信')
    throw markTold(new Error('there is no WeChat'))
  }
  await shareCard({
    userName: wechatGhId,
    type: ['uat', 'test', 'dev'].includes(buildEnv) ? 2 : 0,
    webUrl: webEditionUrl,
    ...card,
  })
}

const openidKey = 'vqr-wx-openid'

/** The user's id in the app's own mini-program; requested once and then stored on the phone. */
export async function getWechatOpenid(): Promise<string> {
  const known = storage.get<string>(openidKey)
  if (known)
    return known
  const { openid } = await requestV3({
    url: '/api/user/v1/auth/code_to_mini_openid',
    payload: { code: await getWechatCode() },
    ignoreDefaultErrorToast: true,
    read: record({ openid: text }),
  })
  storage.set(openidKey, openid)
  return openid
}
