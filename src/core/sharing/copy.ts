import type { ToastOptions } from '@/runtime/feedback'
import { copyText } from '@/phone/clipboard'
import { showToast } from '@/runtime/feedback'

/** True when the text was copied; an empty text is never copied. */
export async function copyAndSay(text: string, done = '复制成功', icon?: ToastOptions['icon']): Promise<boolean> {
  if (!text)
    return false
  try {
    await copyText(text)
  }
  catch {
    showToast('复制失败，请重试')
    return false
  }
  showToast(done, { icon })
  return true
}
