import type { MaterialResource } from '../api'
import { computed, shallowRef } from 'vue'
import { onAppEvent } from '@/core/events'
import { showToast } from '@/runtime/feedback'
import { sizeText } from '../rules'

export const MOST = 10

/** The files chosen for the download, in the order of choosing. */
export function useSelection(isLocked: () => boolean) {
  const selectedList = shallowRef<MaterialResource[]>([])
  // Files that failed stay chosen, so that the user can try again.
  onAppEvent('updateDownloadedResourceId', (saved) => { selectedList.value = selectedList.value.filter(({ id }) => !saved.includes(id)) })
  return {
    selectedList,
    size: computed(() => sizeText(selectedList.value.reduce((sum, { size }) => sum + size, 0))),
    toggle(resource: MaterialResource) {
      const others = selectedList.value.filter(({ id }) => id !== resource.id)
      if (isLocked())
        showToast('正在下载中', { duration: 1500 })
      else if (others.length < selectedList.value.length)
        selectedList.value = others
      else if (others.length >= MOST)
        showToast(`每次最多选择${MOST}个素材`)
      else
        selectedList.value = [...others, resource]
    },
  }
}
