import type { Id } from '../api'
import type { Slice } from './slices'
import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'
import { sizeText } from '../downloads/tasks'
import { useLiveSliceStore } from '../live-slice-store'
import { downloadOf } from './slices'
import { useQueueing } from './use-queueing'

export const MOST_SLICES = 10

/** Slices to tick, and to download together. */
export function useSliceTicks(slices: () => readonly Slice[]) {
  const ids = shallowRef<Id[]>([])
  const ticked = computed(() => slices().filter(({ period }) => ids.value.includes(period.period_id)))
  const { note, queue } = useQueueing()

  function toggle({ period: { period_id } }: Slice) {
    if (ids.value.includes(period_id))
      ids.value = ids.value.filter(id => id !== period_id)
    else if (ids.value.length < MOST_SLICES)
      ids.value = [...ids.value, period_id]
    else
      showToast(`最多选择${MOST_SLICES}个素材`)
  }

  function download() {
    if (!ticked.value.length)
      return showToast('请选择需要下载的素材')
    void queue(async () => {
      const result = await useLiveSliceStore().createBatchDownloadTasks(ticked.value.map(downloadOf))
      if (result && result.success)
        ids.value = []
      return result
    })
  }

  return {
    count: computed(() => ticked.value.length),
    size: computed(() => sizeText(ticked.value.reduce((sum, { period }) => sum + period.video_size, 0))),
    has: ({ period }: Slice) => ids.value.includes(period.period_id),
    toggle,
    clear: () => { ids.value = [] },
    download,
    busy: queue.busy,
    note,
  }
}
