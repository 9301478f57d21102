/*
 * Requests a material as soon as the composable is called, and shares it with the page through
 * shallow refs. A material that was taken down leads to the library after a toast; other failures
 * set `failed`, which is also the condition given to `retryWhenBack`. The ids of saved files start
 * with the answer and grow through an app event.
 */
import type { MaterialDetailRecord } from '../api'
import { onScopeDispose, shallowRef } from 'vue'
import { onAppEvent } from '@/core/events'
import { showToast } from '@/runtime/feedback'
import { back, getPages, redirect, stayingOn } from '@/runtime/navigation'
import { retryWhenBack } from '@/ui/loading/network-return'
import { getMaterialDetail, TAKEN_DOWN } from '../api'

const LIBRARY = 'subpackages/packageForMaterial/material-home/main'
const READING = 2000

/** Loads the material of a page. When it is no longer offered, the list of materials opens instead. */
export function useMaterial(id: number) {
  const material = shallowRef<MaterialDetailRecord>()
  const failed = shallowRef(false)
  /** Ids of files that were saved to the album before. */
  const saved = shallowRef<ReadonlySet<number>>(new Set())
  let timer: ReturnType<typeof setTimeout> | undefined
  // Without this, the delayed jump could still fire after the page's scope has ended.
  onScopeDispose(() => clearTimeout(timer))

  async function load() {
    failed.value = false
    // Created before the request, so that leaving during the wait is noticed; the toast and the
    // jump are then skipped.
    const isHere = stayingOn()
    try {
      const answer = await getMaterialDetail(id)
      saved.value = new Set(answer.download_resource_id)
      material.value = answer
    }
    catch (reason) {
      if ((reason as { code?: unknown }).code !== TAKEN_DOWN || !isHere()) {
        failed.value = true
        return
      }
      showToast('素材已经下架，即将返回素材库查看更多素材')
      timer = setTimeout(() => {
        // The user may have left while the toast was shown. Otherwise, going back when the library
        // is the previous page avoids opening it a second time.
        if (!isHere())
          failed.value = true
        else if (getPages().at(-2)?.route === LIBRARY)
          void back()
        else
          void redirect(`/${LIBRARY}`)
      }, READING)
    }
  }
  void load()
  retryWhenBack(() => failed.value, load)
  // A new set is assigned because a shallow ref doesn't notice additions to the old one.
  onAppEvent('updateDownloadedResourceId', (ids) => { saved.value = new Set([...saved.value, ...ids]) })

  return { material, failed, saved, load }
}
