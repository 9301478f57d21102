/*
 * Lists the tools that live in WeChat mini-programs and opens one of them. Each entry pairs a
 * mini-program's id from the settings with a path inside it, and several tools can share one
 * mini-program. Launching turns its failures into a toast and `false`.
 */
import { isWechatInstalled, launchMiniProgram } from '@/phone/wechat'
import { showToast } from '@/runtime/feedback'
import { articleGhId, h5PageBaseUrl, miniProgramVersion, textGhId, watermarkGhId, wechatGhId } from '@/settings'

/** A tool in one of the maker's mini-programs. */
export interface CommonTool { key: string, name: string, ghId: string, path: string }

/**
 * The order matters: the first three are the defaults for projects that name no tools.
 */
export const commonTools: readonly CommonTool[] = [
  { key: 'xiao_shuo_tu_wen', name: '小说图文', ghId: wechatGhId, path: '/subpackages/packageForToolbox/tuwen-novel/index' },
  { key: 'wen_an_ti_qu', name: '文案提取', ghId: textGhId, path: '/pages/extract-text/index' },
  { key: 'tu_pian_qu_shui_yin', name: '图片去水印', ghId: watermarkGhId, path: '/subpackages/packageForWorkBox/watermark-pictures/main' },
  { key: 'wen_zhang_ti_qu', name: '文章提取', ghId: articleGhId, path: '/pages/index/index' },
  { key: 'pei_yin_gong_ju', name: '配音工具', ghId: textGhId, path: '/pages/editor/index' },
  { key: 'wei_jin_ci_jian_ce', name: '违禁词检测', ghId: articleGhId, path: '/pages/text/text' },
]

/** True when it opened; otherwise a toast has said why not. */
export async function launchToolMiniProgram({ ghId, path }: CommonTool): Promise<boolean> {
  try {
    if (!await isWechatInstalled()) {
      showToast('未安装微信，无法打开对应小程序')
      return false
    }
    // Thrown inside the `try`, so a missing id ends in the same toast as a failed launch.
    if (!ghId)
      throw new Error('the mini-program is not set')
    // Type 0 opens the released mini-program; any setting but 'release' gives 2, the preview.
    await launchMiniProgram({ userName: ghId, path, type: miniProgramVersion === 'release' ? 0 : 2, webUrl: h5PageBaseUrl })
    return true
  }
  catch {
    showToast('工具打开失败，请重试')
    return false
  }
}

/** For projects that name none. */
export const defaultCommonTools = commonTools.slice(0, 3)
