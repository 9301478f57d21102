import type { TeamGroup } from './api'

/** How many levels the groups of a company may have. */
export const DEEPEST_LEVEL = 5

/** The names from the top group down to this one, as in a member's record. Empty for an unknown group. */
export function groupPath(groups: readonly TeamGroup[], id: number): string {
  const group = findGroup(groups, id)
  return group ? [groupPath(groups, group.gid), group.name].filter(Boolean).join('->') : ''
}

/** Looks in a group's children before its neighbours. */
export function findGroup(groups: readonly TeamGroup[], id: number | null | undefined): TeamGroup | undefined {
  for (const group of id ? groups : []) {
    const found = group.id === id ? group : findGroup(group.children, id)
    if (found)
      return found
  }
}
