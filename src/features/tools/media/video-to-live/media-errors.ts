/*
 * Turns whatever was thrown into a code and a text that can be shown, with one function for the
 * editor and one for the album.
 */
import { MediaError } from '@/phone/media-work'

/** A failure with a text for the user. */
export interface Problem { code: string, text: string }

const texts: Record<string, string> = {
  INVALID_ARGUMENT: '视频参数异常，请重新选择',
  READ_FAILED: '无法读取视频，请重新选择',
  UNSUPPORTED: '当前视频暂不支持，请更换视频',
  NATIVE_UNAVAILABLE: '当前安装包缺少实况转换模块，请更新 App 后重试',
  PERMISSION_DENIED: '保存实况需要相册权限，请允许访问后重试',
  NO_SPACE: '存储空间不足，请清理后重试',
  ENCODE_FAILED: '生成失败，请重试',
  SAVE_FAILED: '保存失败，请重试',
  BUSY: '视频正在处理中，请稍后重试',
}

export function problemOf(failure: unknown, otherwise = 'READ_FAILED'): Problem {
  // Errors of other kinds carry no usable code, so they are treated as the failure named by the
  // caller.
  const { code, message } = failure instanceof MediaError ? failure : new MediaError(otherwise)
  // A known code wins over the error's own message. `TOO_SHORT` isn't in the table, so its message
  // is shown.
  return { code, text: texts[code] ?? (message || '处理已中断，请重试') }
}

/** The album has other texts for the same failures. */
export function albumProblemOf(failure: unknown, isList: boolean): Problem {
  const { code, message } = failure instanceof MediaError ? failure : new MediaError('READ_FAILED')
  // A list request holds no choice of the user's, so these codes are reported like a missing
  // module there. For a single video they keep their meaning.
  if (code === 'NATIVE_UNAVAILABLE' || (isList && ['INVALID_ARGUMENT', 'UNSUPPORTED'].includes(code)))
    return { code: 'NATIVE_UNAVAILABLE', text: '当前安装包缺少相册读取模块，请更新 App 后重试' }
  const own: Record<string, string> = {
    PERMISSION_DENIED: '需要读取相册视频以选取片段并制作实况图，请允许相册访问后重试',
    NO_SPACE: '存储空间不足，请清理后重试',
    UNSUPPORTED: '当前相册视频暂不支持导入，请更换视频',
  }
  return { code, text: own[code] ?? (message || '无法读取相册视频，请重试') }
}
