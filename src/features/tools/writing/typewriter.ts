import { computed, onScopeDispose, shallowRef } from 'vue'

const TICK = 50
/** Gives a hundred characters a second. */
const PER_TICK = 5
/** After so many characters the rest is shown at once. */
const LONGEST = 500

/** A "【" starts a new paragraph. */
export const inParagraphs = (text: string): string => text.slice(0, 1) + text.slice(1).replace(/【/g, '\n\n【')

/** Shows a text as if it were being typed. `TypedText` draws it. */
export function useTypewriter() {
  const whole = shallowRef('')
  const length = shallowRef(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)

  return {
    typed: computed(() => whole.value.slice(0, length.value)),
    /** The part that isn't shown yet. */
    untyped: computed(() => whole.value.slice(length.value)),
    show(text: string) {
      stop()
      whole.value = text
      length.value = text.length
    },
    type(text: string) {
      stop()
      whole.value = text
      length.value = 0
      timer = setInterval(() => {
        length.value += PER_TICK
        if (length.value < Math.min(text.length, LONGEST))
          return
        length.value = text.length
        stop()
      }, TICK)
    },
  }
}
