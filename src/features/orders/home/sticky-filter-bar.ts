import type { Ref } from 'vue'
import { computed, onScopeDispose, shallowRef } from 'vue'
import { appEvents } from '@/core/events'
import { debounce } from '@/core/figures/timing'
import { SystemTools } from '@/core/pages/system-tools'
import { usePage } from '@/runtime/page'

declare module '@/core/events' {
  interface AppEvents {
    /** The content above the filter bar has changed its height. */
    OrderHomeExecuteFilterBarOffsetTop: void
  }
}

const BAR_HEIGHT = 88

/**
 * Keeps a page's filter bar below the header once the page has scrolled to it. The element with the class
 * "filter-bar-container" marks the bar's original position. `pageOffsetTop` is the page's scroll position.
 */
export function useStickyFilterBar({ pageOffsetTop }: { pageOffsetTop: Readonly<Ref<number>> }) {
  const page = usePage()
  /** The bar's distance from the top of the page's content, in px; 0 until it is known. */
  const barTop = shallowRef(0)
  const filterBarFixedTop = computed(() => (SystemTools.pageNavRectProxy.height || 0) + BAR_HEIGHT / SystemTools.pxToRpxScale)
  const isFilterBarFixed = computed(() => barTop.value > 0 && pageOffsetTop.value + filterBarFixedTop.value >= barTop.value)

  const measure = debounce(() => {
    const bar = page.scroller?.querySelector('.filter-bar-container')
    if (page.scroller && bar)
      barTop.value = bar.getBoundingClientRect().top - page.scroller.getBoundingClientRect().top + page.scroller.scrollTop
  }, 50)

  let stop = () => {}
  const destroyed = () => stop()
  onScopeDispose(destroyed)

  return {
    filterBarFixedTop,
    isFilterBarFixed,
    init() {
      destroyed()
      stop = appEvents.on('OrderHomeExecuteFilterBarOffsetTop', measure)
      measure()
    },
    destroyed,
  }
}
