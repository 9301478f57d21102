import { frontPage, stayingOn } from '@/runtime/navigation'
import { countTouches } from '@/runtime/taps'

/**
 * Returns a function that is true as long as the user has tapped no control, typed nothing, and neither opened nor left a
 * page since. Ask it after an `await` before you set something that the user can set too, or open, focus or scroll anything.
 *
 *     const isLast = untouched()
 *     const saved = await getSaved()
 *     if (isLast())
 *       chosen.value = saved
 *
 * Don't ask it for the result of the user's own tap: they must learn that in any case.
 */
export function untouched(): () => boolean {
  const before = countTouches()
  // At the start there is no page yet.
  const isHere = frontPage() ? stayingOn() : () => true
  return () => before === countTouches() && isHere()
}

/**
 * As `untouched`, but only the taps for which `spoken` is called count.
 *
 *     const word = useLastWord()
 *     function choose(id) { word.spoken(); chosen.value = id }
 *
 *     const isLast = word.listen()
 */
export function useLastWord() {
  let words = 0
  return {
    /** Call it when the user has chosen something. */
    spoken(): void {
      words++
    },
    /** Returns a function that is true as long as the user has chosen nothing since. */
    listen(): () => boolean {
      const heard = words
      return () => heard === words
    },
  }
}
