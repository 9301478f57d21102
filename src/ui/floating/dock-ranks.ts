/** The kinds of floating items, from the bottom to the top. Items that come and go are above permanent ones. */
const kinds = ['main', 'cart', 'help', 'share', 'guide', 'tasks', 'coins', 'gift', 'ad', 'top'] as const

export type DockKind = typeof kinds[number]
export const dockRank = (kind: DockKind): number => kinds.indexOf(kind)
