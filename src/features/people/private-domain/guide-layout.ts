/*
 * Turns the guide's settings into a layout that can be drawn, or into undefined when they don't
 * add up to one. The result is a union by `cardMode` and `direction`, so `columns` exists only for
 * a grid.
 */
import type { PrivateDomainGuide } from './api'

export interface GuideCard {
  id: string
  imageUrl: string
  /** Whose QR code a tap shows. */
  customerServicePositionId?: string
}

export type GuideLayout = { topImageUrl: string } & (
  | { cardMode: 'single', card: GuideCard }
  | { cardMode: 'multiple', direction: 'vertical', cards: GuideCard[] }
  | { cardMode: 'multiple', direction: 'horizontal', columns: 2 | 3, cards: GuideCard[] }
)

/** Undefined when the guide is off, or its settings can't be shown. */
export function buildGuideLayout(guide: PrivateDomainGuide): GuideLayout | undefined {
  const { enabled, top_image_url: topImageUrl, display_type, single_config, multi_config } = guide
  if (!enabled)
    return undefined
  if (display_type === 1) {
    // The customer service position is left out here even if the settings hold one, so a single
    // card carries no QR code.
    const { id, image_url } = single_config.card
    return { topImageUrl, cardMode: 'single', card: { id: id || 'single-guide-card', imageUrl: image_url } }
  }
  if (display_type !== 2)
    return undefined

  const { layout_type, horizontal_columns: columns } = multi_config
  // The index keeps fallback ids apart: a second card without an id becomes `multi-guide-card-1`.
  const cards = multi_config.cards.map(({ id, image_url, customer_service_position_id }, index): GuideCard => ({
    id: id || `multi-guide-card-${index}`,
    imageUrl: image_url,
    customerServicePositionId: customer_service_position_id || undefined,
  }))
  if (layout_type === 2 && cards.length)
    return { topImageUrl, cardMode: 'multiple', direction: 'vertical', cards }
  // A grid needs two cards, even with three columns; the comparisons also narrow `columns` to `2 |
  // 3`.
  if (layout_type === 1 && (columns === 2 || columns === 3) && cards.length >= 2)
    return { topImageUrl, cardMode: 'multiple', direction: 'horizontal', columns, cards }
  return undefined
}
