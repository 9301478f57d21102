/*
 * Fetches finished clips and saves them to the phone's album, with a percentage per clip while it
 * runs. An entry in the progress map also marks a clip as busy, so a second tap does nothing, and
 * several clips can load side by side.
 */
import type { ComposeResultRow } from './jobs'
import { onScopeDispose, shallowReactive } from 'vue'
import { saveFailureText } from '@/core/sharing/save-picture'
import { saveToAlbum } from '@/phone/album'
import { download } from '@/phone/files'
import { showToast } from '@/runtime/feedback'
import { onHide } from '@/runtime/page'

/** Downloads clips into the phone's album; leaving the page stops the downloads. */
export function useResultDownloads() {
  /** Percent, by the clip's index. */
  const progress = shallowReactive(new Map<number, number>())
  let leaving = new AbortController()

  async function downloadComposeVariant({ index, videoUrl }: ComposeResultRow) {
    if (!videoUrl || progress.has(index))
      return
    // Kept from the start, because stop replaces the controller and a later look at `leaving`
    // would find a signal that isn't aborted.
    const { signal } = leaving
    const finish = (text: string, icon?: 'success') => {
      if (signal.aborted)
        return
      progress.delete(index)
      showToast(text, { icon })
    }
    progress.set(index, 0)
    let blob: Blob
    try {
      // A late report after stop must not put the clip back into the cleared map, where it would
      // block another download.
      blob = await download({ url: videoUrl, signal, onProgress: fraction => signal.aborted || progress.set(index, Math.round(fraction * 100)) })
    }
    catch {
      return finish('下载失败，请重试')
    }
    if (signal.aborted)
      return
    progress.set(index, 100)
    await saveToAlbum({ kind: 'video', blob }).then(() => finish('已保存到相册', 'success'), failure => finish(saveFailureText(failure)))
  }

  function stop() {
    // An aborted controller can't be used again, so the next downloads need a new one.
    leaving.abort()
    leaving = new AbortController()
    progress.clear()
  }
  onHide(stop)
  onScopeDispose(stop)

  return { progress, downloadComposeVariant }
}
