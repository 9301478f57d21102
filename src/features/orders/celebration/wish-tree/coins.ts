/** What the tree gives coins for, by the back end's ids. */
export const scenes = { hourly: 28, watering: 29, invitation: 30 } as const
export type Scene = (typeof scenes)[keyof typeof scenes]

const MINUTE = 60_000
/** Until the hourly coin can be taken again. */
export const minutesLeft = (takenAt: number, now = Date.now()): number =>
  Math.min(Math.max(Math.ceil(60 - (now - takenAt) / MINUTE), 0), 60)
