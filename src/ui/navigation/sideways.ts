import type { ObjectDirective } from 'vue'
import './sideways.css'

const CHOSEN = '[aria-selected="true"], [aria-pressed="true"], [aria-checked="true"]'

/** Ignores differences that come from rounding, in px. */
const SLACK = 2

const cleanups = new WeakMap<HTMLElement, () => void>()

function centre(row: HTMLElement, chosen: Element, behavior: ScrollBehavior) {
  const { left, width } = chosen.getBoundingClientRect()
  const place = left - row.getBoundingClientRect().left + row.scrollLeft
  // Of something wider than the row its beginning is seen, beside the faded edge.
  row.scrollTo({ left: place - Math.max((row.clientWidth - width) / 2, 28), behavior })
}

/** The width of the fade at the right end, in px. It must reach the last visible item, even if the row is cut at a gap. */
function fadeOf(row: HTMLElement): number {
  const { right: end } = row.getBoundingClientRect()
  const last = [...row.children].map(child => child.getBoundingClientRect()).findLast(({ left }) => left < end - 24)
  return last && last.right <= end ? end - last.right + 40 : 28
}

/**
 * For a row that scrolls sideways: fades the ends that can be scrolled to, and keeps the chosen item visible. The chosen
 * item has `aria-selected`, `aria-pressed` or `aria-checked`.
 */
export const vSideways: ObjectDirective<HTMLElement> = {
  mounted(row) {
    row.dataset.sideways = ''
    function look() {
      const { scrollLeft, scrollWidth, clientWidth } = row
      const edges = [scrollLeft > SLACK && 'before', scrollLeft + clientWidth < scrollWidth - SLACK && 'after'].filter(Boolean).join(' ')
      if (row.dataset.sideways !== edges)
        row.dataset.sideways = edges
      row.style.setProperty('--fade', edges.includes('after') ? `${fadeOf(row)}px` : null)
    }
    row.addEventListener('scroll', look, { passive: true })

    // The observer first runs after the layout, so measuring costs no extra one.
    const size = new ResizeObserver(() => {
      const chosen = row.scrollWidth > row.clientWidth + SLACK && row.querySelector(CHOSEN)
      if (chosen)
        centre(row, chosen, 'instant')
      look()
    })
    size.observe(row)

    const changes = new MutationObserver((news) => {
      const chosen = news.find(({ target, attributeName }) => attributeName && (target as Element).matches(CHOSEN))
      if (chosen)
        centre(row, chosen.target as Element, 'smooth')
      // An item may come into the row only when it is chosen.
      const added = news.flatMap(({ addedNodes }) => [...addedNodes]).find(node => node instanceof Element && node.matches(CHOSEN))
      if (added)
        centre(row, added as Element, 'instant')
      look()
    })
    changes.observe(row, { subtree: true, childList: true, attributeFilter: ['aria-selected', 'aria-pressed', 'aria-checked'] })

    cleanups.set(row, () => {
      size.disconnect()
      changes.disconnect()
    })
  },
  beforeUnmount: row => cleanups.get(row)?.(),
}
