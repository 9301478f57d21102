import type { VNode } from 'vue'

/** The heights, in px, of pages of rows that were shown before. */
export const rowHeights = new WeakMap<readonly unknown[], number>()

/** For each `RowChunk` on the screen, a function that returns what it has rendered. */
export const drawnChunks = new WeakMap<Element, () => VNode>()

/** The first element of each row in a chunk; a row may start with a heading, or render nothing. */
export function firstElements(chunk: Element): (Element | undefined)[] {
  const [list] = drawnChunks.get(chunk)?.().children as [VNode] | undefined ?? []
  return (list?.children as VNode[] | undefined ?? []).map(({ el, anchor }) => {
    let node = el as Node | null
    while (node && node !== anchor && !(node instanceof Element))
      node = node.nextSibling
    return node instanceof Element ? node : undefined
  })
}
