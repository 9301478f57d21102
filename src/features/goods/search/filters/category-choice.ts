import type { Category } from '@/trade/goods/selection'
import { categoryPath } from '@/features/goods/shared/list/selection-query'

export const levels = ['一级类目', '二级类目', '三级类目'] as const

/** Somebody walks a tree of categories: which they went into, and which they marked. */
export interface CategoryChoice {
  opened: readonly Category[]
  marked?: Category
}

/** From what a list is narrowed to: its last category is marked, among those beside it. */
export const choiceOf = (path: readonly Category[]): CategoryChoice => ({ opened: path.slice(0, -1), marked: path.at(-1) })

export const rowsOf = (tree: readonly Category[], { opened }: CategoryChoice): readonly Category[] => opened.at(-1)?.child ?? tree

/** The same choice in a tree that came later. */
export function choiceIn(tree: readonly Category[], { opened, marked }: CategoryChoice): CategoryChoice {
  const path = categoryPath(tree, opened.map(({ id }) => id))
  return { opened: path, marked: [...path, ...rowsOf(tree, { opened: path })].find(({ id }) => id === marked?.id) }
}

/** Into a category, which is marked as long as none below it is. */
export const enter = ({ opened }: CategoryChoice, category: Category): CategoryChoice => ({ opened: [...opened, category], marked: category })

/** Back to the list that an opened category stands in. */
export const leaveTo = ({ opened }: CategoryChoice, index: number): CategoryChoice => choiceOf(opened.slice(0, index + 1))

/** From the main category to the marked one. */
export const pathOf = ({ opened, marked }: CategoryChoice): Category[] =>
  marked && !opened.includes(marked) ? [...opened, marked] : [...opened]

interface Match {
  path: Category[]
  /** What it reads like, cut wherever the word stands. */
  pieces: string[]
}

/** Every category with the word in its name, a main one before those below it; a path that reads like an earlier one is left out. */
export function matchesOf(tree: readonly Category[], word: string): Match[] {
  const paths = (nodes: readonly Category[], above: Category[] = []): Category[][] => nodes.flatMap((node) => {
    const path = [...above, node]
    return [...node.text.includes(word) ? [path] : [], ...path.length < levels.length ? paths(node.child, path) : []]
  })
  const byText = new Map<string, Category[]>()
  for (const path of paths(tree)) {
    const text = path.map(({ text }) => text).join('-')
    if (!byText.has(text))
      byText.set(text, path)
  }
  return [...byText].map(([text, path]) => ({ path, pieces: text.split(word) }))
}
