/** So many of the rows, each choice as likely as any other, in their order. Guests see others each time. */
export function sample<Row>(rows: readonly Row[], size: number): Row[] {
  let wanted = size
  return rows.filter((_, index) => {
    const isTaken = Math.random() * (rows.length - index) < wanted
    wanted -= Number(isTaken)
    return isTaken
  })
}
