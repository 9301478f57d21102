import type { SelectionType } from './feed-contract'
import type { Page } from '@/runtime/page'

/** The tab that somebody chose outlives a look at another platform, but not the page. */
export const lastSelection = new WeakMap<Page, SelectionType>()
