/*
 * Lets the user tick slices under a limit of ten and downloads the ticked ones as one batch.
 * `useChoice` holds the ticks, and `useQueueing` runs the batch after asking for the album's
 * permission and keeps the note about its result.
 */
import type { Slice } from './slices'
import { computed } from 'vue'
import { showToast } from '@/runtime/feedback'
import { useChoice } from '@/ui/choices/choice'
import { sizeText } from '../downloads/tasks'
import { useLiveSliceStore } from '../live-slice-store'
import { downloadOf } from './slices'
import { useQueueing } from './use-queueing'

export const MOST_SLICES = 10

/** Slices to tick, and to download together. */
export function useSliceTicks(slices: () => readonly Slice[]) {
  const { chosen, has, toggle, spare } = useChoice({
    rows: slices,
    keyOf: ({ period }) => period.period_id,
    most: MOST_SLICES,
    onLimit: () => showToast(`最多选择${MOST_SLICES}个素材`),
  })
  const { note, queue } = useQueueing()

  function download() {
    if (!chosen.value.length)
      return showToast('请选择需要下载的素材')
    void queue(async () => {
      // Read once before the await, so that `spare` gets exactly the slices that were sent, even
      // if the ticks change meanwhile.
      const sent = chosen.value
      const result = await useLiveSliceStore().createBatchDownloadTasks(sent.map(downloadOf))
      if (result && result.success)
        spare(...sent)
      // `queue` needs the result: false ends it silently, and zero successes bring up its toast.
      return result
    })
  }

  return {
    count: computed(() => chosen.value.length),
    size: computed(() => sizeText(chosen.value.reduce((sum, { period }) => sum + period.video_size, 0))),
    has,
    toggle,
    download,
    busy: queue.busy,
    note,
  }
}
