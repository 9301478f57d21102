import { computed, shallowRef } from 'vue'
import { pictureUrl } from '@/core/addresses'
import { appEvents } from '@/core/events'
import { saveToAlbum } from '@/phone/album'
import { download } from '@/phone/files'
import { reportDownload } from '../api'
import { isVideo } from '../rules'

declare module '@/core/events' {
  interface AppEvents {
    /** Files of the material with this id were saved to the album … */
    updateListItemButtonStatus: number
    /** … and these are the files' ids. */
    updateDownloadedResourceId: number[]
  }
}

export interface Resource { id?: number, url: string }

const none = { total: 0, saved: [] as number[], failed: [] as number[] }

/** Saves the files of a material to the album, one after the other; one that fails doesn't stop the rest. */
export function useDownload() {
  const isDownloading = shallowRef(false)
  const counts = shallowRef(none)
  /** The number of the file that is being saved, from 1. */
  const currentDownloadNo = computed(() => counts.value.saved.length + counts.value.failed.length + 1)

  async function run(materialId: number, resources: readonly Resource[], authorIds: readonly string[]): Promise<typeof none> {
    isDownloading.value = true
    counts.value = { ...none, total: resources.length }
    for (const { id = 0, url } of resources) {
      try {
        await saveToAlbum({ kind: isVideo(url) ? 'video' : 'image', blob: await download({ url: pictureUrl(url) }) })
        counts.value = { ...counts.value, saved: [...counts.value.saved, id] }
        reportDownload({ material_id: materialId, resource_id: id, author_id: authorIds.join() }).catch(() => {})
      }
      catch {
        counts.value = { ...counts.value, failed: [...counts.value.failed, id] }
      }
    }
    const { saved } = counts.value
    if (saved.length) {
      appEvents.emit('updateListItemButtonStatus', materialId)
      appEvents.emit('updateDownloadedResourceId', saved)
    }
    isDownloading.value = false
    return counts.value
  }

  return { isDownloading, counts, currentDownloadNo, run }
}
