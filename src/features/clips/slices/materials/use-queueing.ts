import type { DownloadBatchResult } from '../live-slice-store'
import { onScopeDispose, shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { ensureAlbumPermission } from '@/core/sharing/album-permission'
import { showToast } from '@/runtime/feedback'
import { onHide } from '@/runtime/page'

const NOTE = 30_000
/** A second tap within this time is ignored; both in ms. */
const REST = 1500

/** Asks for the album's permission, queues slices, and shows how many were new until the next tap. */
export function useQueueing() {
  /** For `DownInfoModal`. */
  const note = shallowRef<DownloadBatchResult>()
  let timer: ReturnType<typeof setTimeout> | undefined

  function hideNote() {
    clearTimeout(timer)
    document.removeEventListener('click', hideNote)
    document.removeEventListener('pointerdown', hideAtVideo)
    note.value = undefined
  }
  /** Videos with controls don't pass on clicks. */
  function hideAtVideo({ target }: Event) {
    if (target instanceof HTMLVideoElement)
      hideNote()
  }
  onHide(hideNote)
  onScopeDispose(hideNote)

  /** `add` returns false when it has told the user why nothing was added. */
  const queue = guarded(async (add: () => Promise<DownloadBatchResult | false>) => {
    hideNote()
    const rest = new Promise(resolve => setTimeout(resolve, REST))
    await ensureAlbumPermission(async () => {
      const result = await add()
      if (!result)
        return
      if (!result.success)
        return showToast('所选素材都在下载啦～换点其他素材试试吧')
      note.value = result
      timer = setTimeout(hideNote, NOTE)
      document.addEventListener('click', hideNote)
      document.addEventListener('pointerdown', hideAtVideo)
    })
    await rest
  })

  return { note, queue }
}
