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
