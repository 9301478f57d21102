/** The phone is full: nothing was saved. */
export class NoRoom extends Error {
  override name = 'NoRoom'
}
