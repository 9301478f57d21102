/** Picks `size` random rows and keeps their order, so that guests see other goods each time. */
export function sample<Row>(rows: readonly Row[], size: number): Row[] {
  let wanted = size
  return rows.filter((_, index) => {
    const isTaken = Math.random() * (rows.length - index) < wanted
    wanted -= Number(isTaken)
    return isTaken
  })
}
