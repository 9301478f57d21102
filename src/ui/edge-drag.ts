import { computed, onMounted, shallowRef } from 'vue'
import { SystemTools } from '@/core/system-tools'
import { usePage } from '@/runtime/page'

/** A finger that moves less taps. */
const SLACK = 3

/** A button at the edge of the page that the finger moves up and down, between the header and the page's foot; px throughout. */
export function useEdgeDrag({ size, above = 0, first = 0 }: {
  size: number
  /** Stays free at the page's foot. */
  above?: number
  /** Below the header, at first. */
  first?: number
}) {
  const page = usePage()
  const windowHeight = shallowRef(window.innerHeight)
  const highest = SystemTools.pageNavRectProxy.height + 12
  const lowest = computed(() => Math.max(highest, windowHeight.value - size - above))
  const within = (value: number) => Math.min(Math.max(value, highest), lowest.value)

  const top = shallowRef(highest + first)
  onMounted(() => {
    // The page itself may not stand yet.
    windowHeight.value = page.scroller?.clientHeight || window.innerHeight
    top.value = within(top.value)
  })

  let start = { finger: 0, top: 0 }
  let isDragged = false
  return {
    top,
    touch: {
      touchstart({ touches }: TouchEvent) {
        start = { finger: touches[0]?.clientY ?? 0, top: top.value }
        isDragged = false
      },
      touchmove(event: TouchEvent) {
        const moved = (event.touches[0]?.clientY ?? 0) - start.finger
        isDragged ||= Math.abs(moved) > SLACK
        if (isDragged)
          top.value = within(start.top + moved)
        event.preventDefault()
      },
    },
    /** For the click that follows a touch: true unless it ended a drag. */
    isTap(): boolean {
      const wasDragged = isDragged
      isDragged = false
      return !wasDragged
    },
  }
}
