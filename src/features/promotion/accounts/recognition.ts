/*
 * Turns an account's homepage link into its id, nickname and avatar by asking the parsing endpoint
 * of the given service. A blank link is first filled from the clipboard. Editing the link clears
 * the last outcome, and a run then sets either the result or the failure flag.
 */
import type { AccountForm } from './account-form'
import { shallowRef, watch } from 'vue'
import { neededText, record, text } from '@/core/requests/answer'
import { guarded } from '@/core/requests/guarded'
import { requestV3 } from '@/core/requests/request'
import { readText } from '@/phone/clipboard'
import { showToast } from '@/runtime/feedback'

const ids = { xiaohongshu: 'red_id', bilibili: 'mid' } as const

/** Finds an account by the link of its homepage, which may stand in a longer text. */
export function useRecognition(service: keyof typeof ids | undefined) {
  const link = shallowRef('')
  const found = shallowRef<Omit<AccountForm, 'follower_count'>>()
  const hasFailed = shallowRef(false)

  // With a sync flush the old account vanishes in the same step as the link changes, also when the
  // clipboard fills it below.
  watch(link, () => {
    found.value = undefined
    hasFailed.value = false
  }, { flush: 'sync' })

  const recognise = guarded(async () => {
    if (!link.value.trim()) {
      const copied = await readText().catch(() => undefined)
      if (copied === undefined)
        return showToast('无法读取剪贴板，请手动粘贴')
      link.value = copied.trim()
    }
    if (!link.value || !service)
      return showToast('请粘贴账号主页链接')
    hasFailed.value = false
    try {
      found.value = await requestV3({
        url: `/api/${service}_talent_saas/v1/account/parse_info`,
        payload: { url: link.value.trim() },
        read: (value) => {
          // The id's field differs by service, `red_id` or `mid`, so this reader ignores its
          // argument and looks in the whole answer.
          const { id, nick_name, head_img } = record({ nick_name: neededText, head_img: text, id: () => neededText((value as Record<string, unknown>)[ids[service]]) })(value)
          return { unique_id: id, nick_name, avatar_url: head_img }
        },
      })
    }
    catch {
      found.value = undefined
      hasFailed.value = true
    }
  })

  return { link, found, hasFailed, recognise }
}
