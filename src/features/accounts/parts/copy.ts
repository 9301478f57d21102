import { copyText } from '@/phone/clipboard'
import { showToast } from '@/runtime/feedback'

/** An empty text is nothing to copy. */
export async function copyAndSay(text: string): Promise<void> {
  if (!text)
    return
  try {
    await copyText(text)
    showToast('复制成功')
  }
  catch {
    showToast('复制失败，请重试')
  }
}
