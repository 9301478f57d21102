/** Very flat, so that a missing picture takes up almost no height. */
const NOTHING = 'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 1"/%3E'

/**
 * Leaves the place of a broken picture empty, instead of showing the browser's icon. Screen readers still read its name,
 * and components with a fallback picture still work.
 */
export function hideBrokenPictures(): void {
  document.addEventListener('error', ({ target }) => {
    if (target instanceof HTMLImageElement && target.src !== NOTHING)
      target.src = NOTHING
  }, true)
}
