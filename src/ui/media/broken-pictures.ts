/** Wide and flat, so that a missing picture takes no height of its own. */
const NOTHING = 'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 1"/%3E'

/**
 * A picture that can't be loaded leaves its place empty, in place of the browser's sign for broken ones. Its name stays for
 * screen readers. Components that show another picture then still do.
 */
export function hideBrokenPictures(): void {
  document.addEventListener('error', ({ target }) => {
    if (target instanceof HTMLImageElement && target.src !== NOTHING)
      target.src = NOTHING
  }, true)
}
