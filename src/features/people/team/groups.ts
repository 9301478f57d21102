import type { TeamGroup } from './api'

/** How many levels the groups of a company may have. */
export const DEEPEST_LEVEL = 5

/** Looks in a group's children before its neighbours. */
export function findGroup(groups: readonly TeamGroup[], id: number | null | undefined): TeamGroup | undefined {
  for (const group of id ? groups : []) {
    const found = group.id === id ? group : findGroup(group.children, id)
    if (found)
      return found
  }
}
