/** What floats over pages, from the thumb upwards; what comes and goes stands above what stays. */
const kinds = ['main', 'cart', 'help', 'share', 'guide', 'tasks', 'coins', 'gift', 'ad', 'top'] as const

export type DockKind = typeof kinds[number]
export const dockRank = (kind: DockKind): number => kinds.indexOf(kind)
