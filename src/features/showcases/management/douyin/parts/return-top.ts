/** px that still count as the top. */
const TOP = 8

/** Whether the way back to the top is offered: from one screen down on, until somebody is there. */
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
    /** Other content stands there now. */
    reset() {
      isOffered = isReturning = false
    },
  }
}
