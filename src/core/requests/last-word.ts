/**
 * A user's choice wins over an answer that was requested before it.
 *
 *     const word = useLastWord()
 *     function choose(id) { word.spoken(); chosen.value = id }
 *
 *     const isLast = word.listen()
 *     const saved = await getSaved()
 *     if (isLast())
 *       chosen.value = saved
 */
export function useLastWord() {
  let words = 0
  return {
    /** Somebody has chosen, followed, switched … */
    spoken(): void {
      words++
    },
    /** Tells later whether nobody has said anything since. */
    listen(): () => boolean {
      const heard = words
      return () => heard === words
    },
  }
}
