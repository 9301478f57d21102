/*
 * Runs raw guide settings through `readGuide` and then `buildGuideLayout`, so the cases cover the
 * reading of the answer and the choice of a layout together. Each row holds a name, the raw guide
 * and the expected layout, where undefined means that no guide is shown.
 */
import { expect, test } from 'vitest'
import { readGuide } from './api'
import { buildGuideLayout } from './guide-layout'

/**
 * The spaces are there on purpose: `a` below is the same card after trimming.
 */
const card = { id: ' a ', image_url: ' /a.png ', customer_service_position_id: ' 207 ' }
const a = { id: 'a', imageUrl: '/a.png', customerServicePositionId: '207' }
/**
 * `more` is spread last, so a case can replace `display_type`, as the one with the text '2' does.
 */
const several = (multi_config: object, more: object = {}) => ({ enabled: true, display_type: 2, multi_config, ...more })

test.each<[string, object, object | undefined]>([
  ['one card never leads to the customer service', { enabled: true, top_image_url: ' /top.png', display_type: 1, single_config: { card } }, { topImageUrl: '/top.png', cardMode: 'single', card: { id: 'a', imageUrl: '/a.png' } }],
  ['one card without settings', { enabled: true, display_type: 1 }, { topImageUrl: '', cardMode: 'single', card: { id: 'single-guide-card', imageUrl: '' } }],
  ['a grid with room left', several({ layout_type: 1, horizontal_columns: 3, cards: [card, {}] }), { topImageUrl: '', cardMode: 'multiple', direction: 'horizontal', columns: 3, cards: [a, { id: 'multi-guide-card-1', imageUrl: '' }] }],
  ['a list of one', several({ layout_type: 2, cards: [card] }), { topImageUrl: '', cardMode: 'multiple', direction: 'vertical', cards: [a] }],
  ['a position that isn\'t a text', several({ layout_type: 2, cards: [{ id: 5, customer_service_position_id: 207 }] }), { topImageUrl: '', cardMode: 'multiple', direction: 'vertical', cards: [{ id: 'multi-guide-card-0', imageUrl: '' }] }],
  ['a grid of one', several({ layout_type: 1, horizontal_columns: 3, cards: [card] }), undefined],
  ['a grid of four columns', several({ layout_type: 1, horizontal_columns: 4, cards: [card, card] }), undefined],
  ['an empty list', several({ layout_type: 2 }), undefined],
  ['an unknown arrangement', several({ layout_type: 3, cards: [card, card] }), undefined],
  ['numbers sent as texts', several({ layout_type: 2, cards: [card] }, { display_type: '2' }), undefined],
  ['switched on by a 1', { enabled: 1, display_type: 1 }, undefined],
])('%s', (_name, guide, layout) => {
  // `toEqual` ignores properties that are undefined, so a card whose `customerServicePositionId`
  // is undefined matches an expected card without that key.
  expect(buildGuideLayout(readGuide(guide))).toEqual(layout)
})
