/**
 * Where a card of a stack lies when the one at `middle` is in front: 0 there, else so many places to its left (below 0)
 * or right. The stack closes to a ring.
 */
export function slotOf(place: number, middle: number, count: number): number {
  const half = Math.floor(count / 2)
  return (place - middle + half + count) % count - half
}
