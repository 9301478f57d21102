import type { Category } from '@/trade/goods/selection'

/** A main category of a pallet with its chosen sub-categories. */
export interface RecommendCategory {
  /** As a number or text, just as the back end sent it; the same for `children`. */
  id: string | number
  cate_name: string
  /** Empty for a category without sub-categories. */
  children: (string | number)[]
}

/** Events between the pallet's form and the page that chooses its categories. */
export interface CategoryEvents {
  getSelected: RecommendCategory[]
  recommendCategoryChange: RecommendCategory[]
}

/** The chosen sub-categories by the id of their main category. */
export type Chosen = ReadonlyMap<string, readonly string[]>

export const MOST_CATEGORIES = 5
const isFull = (chosen: Chosen, { id }: Category) => !chosen.has(id) && chosen.size >= MOST_CATEGORIES

export type Mark = 'all' | 'part' | ''
export function markOf(chosen: Chosen, { id, child }: Category): Mark {
  const below = chosen.get(id)
  return !below ? '' : below.length === child.length ? 'all' : 'part'
}

/** Selects a whole category, or removes it. Undefined when the limit is reached. */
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

/** Leaves out categories that the tree no longer has. */
export function chosenOf(tree: readonly Category[], given: readonly RecommendCategory[]): Chosen {
  return new Map(tree.flatMap(({ id, child }): [string, string[]][] => {
    const wanted = given.find(category => String(category.id) === id)
    const below = child.map(({ id }) => id).filter(id => wanted?.children.some(chosen => String(chosen) === id))
    return wanted && (below.length || !child.length) ? [[id, below]] : []
  }))
}

/** The chosen categories in the tree's order. */
export const recommendCategories = (tree: readonly Category[], chosen: Chosen): RecommendCategory[] => tree.flatMap(({ id, givenId, text, child }) => {
  const below = chosen.get(id)
  return below ? [{ id: givenId, cate_name: text, children: child.filter(({ id }) => below.includes(id)).map(({ givenId }) => givenId) }] : []
})
