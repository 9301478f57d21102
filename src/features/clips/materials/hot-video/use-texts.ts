import type { ShallowRef } from 'vue'
import type { HotVideoRecord } from '../api'
import type { HotVideoStatus } from '@/trade/clips/material'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { showLoading, showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { onHide } from '@/runtime/page'
import { useMaterialStore } from '@/trade/clips/material'
import { reportTrackEvents, unixSecondsText } from '@/trade/operator/track-events'
import { extractLines, imitateLines } from '../api'
import { hotVideoTextEventIds } from '../settings'

/** Extracts the lines of a hot video, or has them rewritten, and notes that for the material's page. */
export function useTexts(materialId: number, video: ShallowRef<HotVideoRecord | undefined>) {
  /** Hides the loading cover when the user opens another page, so that this one can be used on return. */
  let uncover = () => {}
  onHide(() => uncover())

  const make = (event: keyof typeof hotVideoTextEventIds, wait: string, done: Partial<HotVideoStatus>, ask: (shown: HotVideoRecord) => Promise<Partial<HotVideoRecord> | undefined>) =>
    guarded(async () => {
      const shown = video.value
      if (!shown)
        return
      const { aweme_id: awemeId, product_id } = shown
      reportTrackEvents([{ event_id: hotVideoTextEventIds[event], event_time: unixSecondsText(), data_id: `${product_id},${awemeId}` }]).catch(() => {})
      const hideLoading = uncover = showLoading(wait)
      const isHere = stayingOn()
      try {
        const made = await ask(shown)
        if (!made)
          return void (isHere() && showToast('未提取到台词'))
        // The other request may have added its texts meanwhile.
        video.value = { ...video.value ?? shown, ...made }
        const store = useMaterialStore()
        const known = store.hotVideoItemStatus
        store.setHotVideoItemStatus({ ...known?.awemeId === awemeId && known, awemeId, ...done })
      }
      catch (failure) {
        if (isHere())
          tellFailure(failure, '网络异常，请重试')
      }
      finally {
        hideLoading()
      }
    })

  const payloadOf = ({ aweme_id }: HotVideoRecord) => ({ material_id: materialId, aweme_id })
  return {
    // In some videos nobody speaks.
    onExtract: make('extract', '台词提取中...', { is_extract: 1 }, async (shown) => {
      const extract_dialog = await extractLines(payloadOf(shown))
      return extract_dialog ? { extract_dialog } : undefined
    }),
    onAIwrite: make('imitate', 'AI仿写中...', { is_imitate: 1 }, async (shown) => {
      const ai_imitate = await imitateLines(payloadOf(shown))
      return ai_imitate.length ? { ai_imitate, ai_imitate_count: (video.value ?? shown).ai_imitate_count - 1 } : undefined
    }),
  }
}
