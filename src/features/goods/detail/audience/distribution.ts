/** Labels, and their values in the same order. */
export interface Distribution { x: string[], y: number[] }

export const pairs = ({ x, y }: Distribution): { name: string, value: number }[] =>
  x.map((name, index) => ({ name, value: y[index] ?? 0 }))

/** Turns counts into percentages of their sum. */
export function shares({ x, y }: Distribution): Distribution {
  const total = y.reduce((sum, count) => sum + count, 0)
  return { x, y: y.map(count => total ? Math.round(count / total * 1000) / 10 : 0) }
}
