import type { SelectionType } from './feed-contract'
import type { Page } from '@/runtime/page'
import { effectScope } from 'vue'
import { useHomeProductRank } from '@/features/goods/shared/home-product-rank'

/** The tab that was open last. It is kept while the user looks at another platform, as long as the page lives. */
export const lastSelection = new WeakMap<Page, SelectionType>()

const boards = new WeakMap<Page, ReturnType<typeof useHomeProductRank>>()

export function boardsOf(page: Page) {
  const known = boards.get(page)
  if (known)
    return known
  const scope = effectScope(true)
  const made = scope.run(useHomeProductRank)!
  page.hooks.unload.add(() => scope.stop())
  boards.set(page, made)
  return made
}
