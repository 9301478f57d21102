import type { Category } from '@/trade/goods/selection'

/** A main category that a pallet takes goods from, and which of those below it. */
export interface RecommendCategory {
  /** As the back end wrote it, like those below. */
  id: string | number
  cate_name: string
  /** Empty for a category that has none below it. */
  children: (string | number)[]
}

/** Between the pallet's form and the page on which its categories are chosen. */
export interface CategoryEvents {
  getSelected: RecommendCategory[]
  recommendCategoryChange: RecommendCategory[]
}

/** By the ids of main categories, which of those below are chosen. */
export type Chosen = ReadonlyMap<string, readonly string[]>

export const MOST_CATEGORIES = 5
const isFull = (chosen: Chosen, { id }: Category) => !chosen.has(id) && chosen.size >= MOST_CATEGORIES

export type Mark = 'all' | 'part' | ''
export function markOf(chosen: Chosen, { id, child }: Category): Mark {
  const below = chosen.get(id)
  return !below ? '' : below.length === child.length ? 'all' : 'part'
}

/** A whole category, or none of it; nothing when there are too many. */
export function toggleCategory(chosen: Chosen, category: Category): Chosen | undefined {
  if (isFull(chosen, category))
    return
  const next = new Map(chosen)
  if (markOf(chosen, category) === 'all')
    next.delete(category.id)
  else
    next.set(category.id, category.child.map(({ id }) => id))
  return next
}

export function toggleChild(chosen: Chosen, category: Category, childId: string): Chosen | undefined {
  if (isFull(chosen, category))
    return
  const before = chosen.get(category.id) ?? []
  const below = before.includes(childId) ? before.filter(id => id !== childId) : [...before, childId]
  const next = new Map(chosen)
  if (below.length)
    next.set(category.id, below)
  else
    next.delete(category.id)
  return next
}

/** What the tree no longer has is left out. */
export function chosenOf(tree: readonly Category[], given: readonly RecommendCategory[]): Chosen {
  return new Map(tree.flatMap(({ id, child }): [string, string[]][] => {
    const wanted = given.find(category => String(category.id) === id)
    const below = child.map(({ id }) => id).filter(id => wanted?.children.some(chosen => String(chosen) === id))
    return wanted && (below.length || !child.length) ? [[id, below]] : []
  }))
}

/** In the tree's order. */
export const recommendCategories = (tree: readonly Category[], chosen: Chosen): RecommendCategory[] => tree.flatMap(({ id, givenId, text, child }) => {
  const below = chosen.get(id)
  return below ? [{ id: givenId, cate_name: text, children: child.filter(({ id }) => below.includes(id)).map(({ givenId }) => givenId) }] : []
})
