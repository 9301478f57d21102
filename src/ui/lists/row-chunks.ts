import type { VNode } from 'vue'

/** In px, of the pages of rows that were on the screen before. */
export const rowHeights = new WeakMap<readonly unknown[], number>()

/** What each `RowChunk` on the screen has drawn. */
export const drawnChunks = new WeakMap<Element, () => VNode>()

/** The first element of each row in a chunk: a row may begin with a heading, or draw nothing. */
export function firstElements(chunk: Element): (Element | undefined)[] {
  const [list] = drawnChunks.get(chunk)?.().children as [VNode] | undefined ?? []
  return (list?.children as VNode[] | undefined ?? []).map(({ el, anchor }) => {
    let node = el as Node | null
    while (node && node !== anchor && !(node instanceof Element))
      node = node.nextSibling
    return node instanceof Element ? node : undefined
  })
}
