/** An offset up to so many px counts as the top. */
const TOP = 8

/** Whether the button back to the top is shown: from one screen down, until the user has reached the top. */
export function createReturnTop(screenHeight: number) {
  let isOffered = false
  let isReturning = false
  return {
    scrolled(offset: number): boolean {
      if (offset <= TOP)
        isReturning = false
      isOffered = offset > TOP && !isReturning && (isOffered || (screenHeight > 0 && offset >= screenHeight))
      return isOffered
    },
    begin() {
      isReturning = true
    },
    /** Called when the list has new content. */
    reset() {
      isOffered = isReturning = false
    },
  }
}
