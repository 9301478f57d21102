import type { PageAnswer } from '@/ui/lists/paged-list'
import { rankTypes } from '@/features/goods/shared/home-product-rank'

/** What a platform's boards are asked for. */
export interface BoardQuestion {
  type: number
  /** One of the platform's periods. */
  period: string
  /** Empty: all. */
  category: BoardCategory['id']
  subcategory: BoardCategory['id']
  price: BoardFilters['price']
  rate: BoardFilters['rate']
}

/** The back end's own values; an empty text stands for what was never chosen. */
export interface BoardFilters {
  price: unknown[] | ''
  rate: unknown
}
export const noFilters: BoardFilters = { price: '', rate: '' }

export interface BoardCategory {
  /** As the back end wrote it, which is how it takes it back. */
  id: string | number
  text: string
  child: BoardCategory[]
}

/** What a row says of a product. */
export interface BoardRow {
  title: string
  cover: string
  /** Before the title; empty: none. */
  mark: string
  /** Cents, as `earned`. */
  price: number
  /** Percent, as it is shown. */
  rate: number | string
  /** Percent, for sales that an advertisement brought; empty: none. */
  adRate: string
  earnedLabel: string
  earned: number
  coins: number
  /** What the board counts, with a name for each figure. */
  figures: { label: string, value: string | number }[]
  /** From left to right; a board without it draws none. */
  trend: number[]
}

/** What sets the boards of one platform apart from those of another. */
export interface BoardPlatform<Goods> {
  key: 'douyin' | 'kuaishou'
  title: string
  path: string
  /** Where back leads when the page stands alone. */
  prePage: string
  /** For many goods at once. */
  addText: string
  /** Below the last row. */
  end: string
  trendColor: string
  /** Filters that were changed and not confirmed are still there when the sheet opens again. */
  keepsDraft: boolean
  /** A tap on the category in force loads the board anew. */
  reloadsByCategory: boolean
  periods: (type: number) => { key: string, name: string }[]
  categories: () => Promise<BoardCategory[]>
  load: (question: BoardQuestion, page: number, cursor: string) => Promise<PageAnswer<Goods>>
  keyOf: (goods: Goods) => string
  row: (goods: Goods, question: BoardQuestion) => BoardRow
  /** Opens the product at a place of the board, counted from 1. */
  open: (goods: Goods, question: BoardQuestion, position: number) => void
  /** By what its rows are told that somebody saw; empty: they are not. */
  exposeId: (goods: Goods) => string | number
}

/** The first for whatever is none. */
export const boardOf = (type?: string) => rankTypes.find(board => board.type === Number(type)) ?? rankTypes[0]

/** The category that a link names, as far as there is one. */
export function knownCategory(categories: BoardCategory[], id: string, childId: string): Pick<BoardQuestion, 'category' | 'subcategory'> {
  const found = categories.find(category => String(category.id) === id)
  return { category: found?.id ?? '', subcategory: found?.child.find(({ id }) => String(id) === childId)?.id ?? '' }
}
