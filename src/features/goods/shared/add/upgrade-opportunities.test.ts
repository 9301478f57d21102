/*
 * Checks how ids are split into requests, how the answers are merged by product and author, and
 * which hint a gain produces. The request function is mocked, so its recorded calls show the
 * blocks and its queued answers stand for successive blocks.
 */
import type { AuthorOpportunity } from './api'
import { beforeEach, expect, test, vi } from 'vitest'
import { getSelectionUpgradeOpportunity } from './api'
import { fetchSelectionUpgradeOpportunities, selectionUpgradeHintText } from './upgrade-opportunities'

vi.mock('./api')
const ask = vi.mocked(getSelectionUpgradeOpportunity)
const gain = { known: true, has_higher_commission: true, display_amount_known: true, commission_diff_display_amount_micros: '9900000' }
const author = (author_id: string, more: Partial<AuthorOpportunity> = {}): AuthorOpportunity =>
  ({ ...gain, author_id, site_info_id: '', upgrade_type: 'SELECTION_UPGRADE_TYPE_HIGHER_COMMISSION', display_quantity: 1, ...more })
const ids = (count: number) => Array.from({ length: count }, (_, index) => String(index + 1))

beforeEach(() => void ask.mockReset().mockResolvedValue({ list: [] }))

test('only valid ids are sent, each once, a hundred at a time', async () => {
  // `0` and `00` aren't above zero, `a1` and the empty string aren't digits, and the second `12`
  // is a duplicate.
  await fetchSelectionUpgradeOpportunities(['0', '00', '12', '12', 'a1', ''])
  expect(ask.mock.calls).toEqual([[{ activity_goods_id: ['12'], author_id: [] }]])
  ask.mockClear()
  await fetchSelectionUpgradeOpportunities(ids(150), ids(250))
  // Two blocks of goods times three of authors make six requests; the authors' blocks run through
  // before the next goods.
  expect(ask.mock.calls.map(([{ activity_goods_id, author_id }]) => [activity_goods_id.length, author_id.length]))
    .toEqual([[100, 100], [100, 100], [100, 50], [50, 100], [50, 100], [50, 50]])
})

test('answers about the same product are merged; for each author the latest one counts', async () => {
  const answer = (...author_list: AuthorOpportunity[]) => ({ list: [{ ...gain, activity_goods_id: '7', has_same_commission_reward: false, author_list }] })
  ask.mockResolvedValueOnce(answer(author('1'), author('2'))).mockResolvedValueOnce(answer(author('2', { display_quantity: 10 }), author('3')))
  // 150 authors need two requests, so both queued answers are used. Author 2 keeps its place but
  // takes the later quantity of 10.
  const found = await fetchSelectionUpgradeOpportunities(['7'], ids(150))
  expect(found.get('7')?.author_list.map(({ author_id, display_quantity }) => [author_id, display_quantity])).toEqual([['1', 1], ['2', 10], ['3', 1]])
})

// Each case changes one usable gain. A quantity of 100 has no unit, and 4999 millionths are under
// half a cent, too little to show.
test.each<[string, Partial<AuthorOpportunity>]>([
  ['已有该品，选中升级后可多赚 ¥9.9', {}],
  ['已有该品，选中升级后可多赚 ¥9.9/千单', { display_quantity: 1000 }],
  ['已有该品，选中升级后可领金币', { upgrade_type: 'SELECTION_UPGRADE_TYPE_SAME_COMMISSION_REWARD', display_amount_known: false }],
  ['', { known: false }],
  ['', { display_quantity: 100 }],
  ['', { commission_diff_display_amount_micros: '4999' }],
  ['', { display_amount_known: false }],
])('"%s"', (hint, more) => {
  expect(selectionUpgradeHintText(author('1', more))).toBe(hint)
})
