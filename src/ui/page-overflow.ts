/*
 * Keeps a page from scrolling while at least one modal key is registered for it. The first call
 * for a page stores its object in a weak map, and later calls return that object, so they share
 * one set of keys. Each key owns the release function that `holdPage` returned, which runs when
 * the key is removed.
 */
import type { ComputedRef } from 'vue'
import type { Page } from '@/runtime/page'
import { computed, shallowReactive } from 'vue'
import { holdPage, usePage } from '@/runtime/page'

export interface PageOverflow {
  pageDisableScroll: ComputedRef<boolean>
  overflowStyle: ComputedRef<string>
  addModalKey: (key?: string) => void
  removeModalKey: (key?: string) => void
}

const ofPage = new WeakMap<Page, PageOverflow>()

/** Holds the page still while any of its modals is open; every component of a page gets the same one. */
export function usePageOverflow(): PageOverflow {
  const page = usePage()
  const known = ofPage.get(page)
  if (known)
    return known

  const releases = shallowReactive(new Map<string, () => void>())
  const pageDisableScroll = computed(() => page.visible && releases.size > 0)
  const overflow: PageOverflow = {
    pageDisableScroll,
    overflowStyle: computed(() => `overflow: ${pageDisableScroll.value ? 'hidden' : 'visible'};`),
    addModalKey(key) {
      // A second hold under the same key would overwrite the first release function, which could
      // then no longer be called.
      if (key && !releases.has(key))
        releases.set(key, holdPage(page))
    },
    removeModalKey(key = '') {
      // A key that is unknown or already removed has no release function, so nothing happens.
      releases.get(key)?.()
      releases.delete(key)
    },
  }
  ofPage.set(page, overflow)
  return overflow
}
