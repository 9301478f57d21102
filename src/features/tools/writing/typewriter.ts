import { onScopeDispose, shallowRef } from 'vue'

const TICK = 50
/** A hundred characters a second … */
const PER_TICK = 5
/** … for five seconds; the rest comes at once. */
const LONGEST = 500

/** A "【" opens a new paragraph. */
export const inParagraphs = (text: string): string => text.slice(0, 1) + text.slice(1).replace(/【/g, '\n\n【')

/** Shows a text as if it were being typed. */
export function useTypewriter() {
  const typed = shallowRef('')
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)

  return {
    typed,
    show(text: string) {
      stop()
      typed.value = text
    },
    type(text: string) {
      stop()
      let length = 0
      typed.value = ''
      timer = setInterval(() => {
        length += PER_TICK
        const isDone = length >= Math.min(text.length, LONGEST)
        typed.value = isDone ? text : text.slice(0, length)
        if (isDone)
          stop()
      }, TICK)
    },
  }
}
