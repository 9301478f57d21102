import { copyAndSay } from '@/core/sharing/copy'
import { showModal } from '@/runtime/feedback'
import { webEditionUrl } from '@/settings'

/** Talents can authorise access to their orders only on the web: shows the address. */
export async function showWebAuthorisation(): Promise<void> {
  const answer = await showModal({
    content: '目前仅支持网页授权\n请复制链接到网页新增视频号达人',
    confirmText: '复制链接',
    showCancel: false,
  })
  if (answer === 'confirm')
    await copyAndSay(webEditionUrl)
}
