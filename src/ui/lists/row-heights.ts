/** In px, of the pages of rows that were on the screen before. */
export const rowHeights = new WeakMap<readonly unknown[], number>()
