import type { Category } from '@/trade/goods/selection'
import { categoryPath } from '@/features/goods/shared/list/selection-query'

export const levels = ['一级类目', '二级类目', '三级类目'] as const

/** The categories that the user has opened in the tree, and the marked one. */
export interface CategoryChoice {
  opened: readonly Category[]
  marked?: Category
}

/** Marks the last category of a path and shows the list that contains it. */
export const choiceOf = (path: readonly Category[]): CategoryChoice => ({ opened: path.slice(0, -1), marked: path.at(-1) })

export const rowsOf = (tree: readonly Category[], { opened }: CategoryChoice): readonly Category[] => opened.at(-1)?.child ?? tree

/** The same choice in a tree that was loaded later. */
export function choiceIn(tree: readonly Category[], { opened, marked }: CategoryChoice): CategoryChoice {
  const path = categoryPath(tree, opened.map(({ id }) => id))
  return { opened: path, marked: [...path, ...rowsOf(tree, { opened: path })].find(({ id }) => id === marked?.id) }
}

/** Opens a category. It is marked until the user marks one below it. */
export const enter = ({ opened }: CategoryChoice, category: Category): CategoryChoice => ({ opened: [...opened, category], marked: category })

/** Goes back to the list that contains the opened category at `index`. */
export const leaveTo = ({ opened }: CategoryChoice, index: number): CategoryChoice => choiceOf(opened.slice(0, index + 1))

/** The path from the main category to the marked one. */
export const pathOf = ({ opened, marked }: CategoryChoice): Category[] =>
  marked && !opened.includes(marked) ? [...opened, marked] : [...opened]

interface Match {
  path: Category[]
  /** The path's text, split at each occurrence of the word. */
  pieces: string[]
}

/** All categories with the word in their name, parents first. Paths with the same text are listed once. */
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
