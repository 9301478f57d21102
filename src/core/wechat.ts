import { h5PageBaseUrl, wechatAppId, wechatGhId } from '@/app/settings'
import { isWechatInstalled, launchMiniProgram } from '@/phone/wechat'
import { showToast } from '@/runtime/feedback'

const TOOLBOX_PATH = '/subpackages/packageForWorkBox/toolbox/main'

interface MiniProgram { appId?: string, ghId?: string, path?: string }

/** Without a `ghId` the app's own mini-program opens; whoever meant another one finds its toolbox there. */
export async function launchWechatMiniProgram({ appId = '', ghId = '', path = '' }: MiniProgram): Promise<void> {
  if (!await isWechatInstalled())
    return showToast('未安装微信,无法打开对应小程序')
  await launchMiniProgram({
    userName: ghId || wechatGhId,
    path: ghId || appId === wechatAppId ? path : TOOLBOX_PATH,
    type: 0,
    webUrl: h5PageBaseUrl,
  })
}
