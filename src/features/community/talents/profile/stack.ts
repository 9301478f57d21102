/**
 * How many places a card is to the right of the card at `middle`, which is in front; below 0 it is to the left.
 * The first card follows the last one, as in a ring.
 */
export function slotOf(place: number, middle: number, count: number): number {
  const half = Math.floor(count / 2)
  return (place - middle + half + count) % count - half
}
