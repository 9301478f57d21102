import type { PageAnswer } from '@/ui/lists/paged-list'
import { rankTypes } from '@/features/goods/shared/home-product-rank'

/** What a board shows: its type, period, category and filters. */
export interface BoardQuestion {
  type: number
  /** One of the platform's periods. */
  period: string
  /** Empty for all. */
  category: BoardCategory['id']
  subcategory: BoardCategory['id']
  price: BoardFilters['price']
  rate: BoardFilters['rate']
}

/** Values as the back end sent them; an empty text when nothing was chosen. */
export interface BoardFilters {
  price: unknown[] | ''
  rate: unknown
}
export const noFilters: BoardFilters = { price: '', rate: '' }

export interface BoardCategory {
  /** Sent back exactly as the back end wrote it, as a text or a number. */
  id: string | number
  text: string
  child: BoardCategory[]
}

/** A product as a row shows it. */
export interface BoardRow {
  title: string
  cover: string
  /** A label before the title; may be empty. */
  mark: string
  /** In cents, like `earned`. */
  price: number
  /** In percent. */
  rate: number | string
  /** In percent, for sales through advertisements; may be empty. */
  adRate: string
  earnedLabel: string
  earned: number
  coins: number
  /** The board's figures, e.g. sales, each with its label. */
  figures: { label: string, value: string | number }[]
  /** Values of the trend line; empty on boards without one. */
  trend: number[]
}

/** The differences between the boards of the platforms. */
export interface BoardPlatform<Goods> {
  key: 'douyin' | 'kuaishou'
  title: string
  path: string
  /** Where the back button leads when no page lies below this one. */
  prePage: string
  /** Label of the button that adds several goods. */
  addText: string
  /** The text below the last row. */
  end: string
  trendColor: string
  /** Filters that weren't confirmed are still there when the sheet opens again. */
  keepsDraft: boolean
  /** A tap on the active category reloads the board. */
  reloadsByCategory: boolean
  periods: (type: number) => { key: string, name: string }[]
  categories: () => Promise<BoardCategory[]>
  load: (question: BoardQuestion, page: number, cursor: string) => Promise<PageAnswer<Goods>>
  keyOf: (goods: Goods) => string
  row: (goods: Goods, question: BoardQuestion) => BoardRow
  /** `position` counts from 1. */
  open: (goods: Goods, question: BoardQuestion, position: number) => void
  /** The id under which a viewed row is reported; empty when it isn't reported. */
  exposeId: (goods: Goods) => string | number
}

/** An unknown type gives the first board. */
export const boardOf = (type?: string) => rankTypes.find(board => board.type === Number(type)) ?? rankTypes[0]

/** The category named by a link; empty when it doesn't exist. */
export function knownCategory(categories: BoardCategory[], id: string, childId: string): Pick<BoardQuestion, 'category' | 'subcategory'> {
  const found = categories.find(category => String(category.id) === id)
  return { category: found?.id ?? '', subcategory: found?.child.find(({ id }) => String(id) === childId)?.id ?? '' }
}
