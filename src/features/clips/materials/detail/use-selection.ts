import type { MaterialResource } from '../api'
import { computed } from 'vue'
import { onAppEvent } from '@/core/events'
import { showToast } from '@/runtime/feedback'
import { useChoice } from '@/ui/choices/choice'
import { sizeText } from '../rules'

export const MOST = 10

/** The files chosen for the download, in the order of choosing. */
export function useSelection(resources: () => readonly MaterialResource[], isLocked: () => boolean) {
  const { chosen, toggle, spare } = useChoice({
    rows: resources,
    keyOf: ({ id }) => id,
    keepsAbsent: true,
    most: MOST,
    onLimit: () => showToast(`每次最多选择${MOST}个素材`),
  })
  // Files that failed stay chosen, so that the user can try again.
  onAppEvent('updateDownloadedResourceId', saved => spare(...chosen.value.filter(({ id }) => saved.includes(id))))
  return {
    chosen,
    size: computed(() => sizeText(chosen.value.reduce((sum, { size }) => sum + size, 0))),
    toggle: (resource: MaterialResource) => isLocked() ? showToast('正在下载中', { duration: 1500 }) : toggle(resource),
  }
}
