// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { useUserStore } from '@/trade/people/user'
import { useHomeProductRank } from './home-product-rank'

/**
 * The bodies of all requests for a board, in order. `beforeEach` makes the first one, so every
 * test starts with one entry.
 */
const asked: Record<string, unknown>[] = []
/** The board's answer; a promise delays it. */
let board = (_: Record<string, unknown>): unknown => ({ list: [], has_more: false })
/**
 * Read when a request arrives, so a test can change the answer between two loads.
 */
let categories: unknown

// Answers by path, with the code for success; a path without an entry gets no data.
vi.stubGlobal('fetch', async (address: string, { body }: { body?: string }) => {
  const { pathname } = new URL(address)
  const answers: Record<string, () => unknown> = {
    '/zevo/v2/common/get_category_tree_list': () => categories,
    '/zevo/v1/activity_promotion/hot_rank_select_list': () => ({ price: [{ label: '0-20' }], commission_rate: [] }),
    '/zevo/v1/activity_promotion/hot_rank_list': () => {
      const query = JSON.parse(body!) as Record<string, unknown>
      // Recorded before the board answers, so requests that are still waiting count too.
      asked.push(query)
      return board(query)
    },
  }
  return new Response(JSON.stringify({ code: 1000, data: await answers[pathname]?.() }))
})

/**
 * Ten rows fill one page. The ids tell where a row comes from: "3-1-0" is the first row on page 1
 * of board 3.
 */
const goods = (type: unknown, page: unknown) => Array.from({ length: 10 }, (_, index) => ({ activity_goods_id: `${type}-${page}-${index}`, share_id: 9 }))

let rank: ReturnType<typeof useHomeProductRank>
// The order matters: the new Pinia must be active before the user store is used, and user, token
// and board must be set before the first load. The effect scope stands in for a component as the
// owner of the composable's effects.
beforeEach(async () => {
  asked.length = 0
  categories = { list: [{ id: 3, text: '食品' }, { id: 4, text: '家居' }] }
  setActivePinia(createPinia())
  LoginTokenStore.saveLoginToken('bearer', 'a')
  useUserStore().setInfo({ id: 1, isUserInfoReady: true, company_category_top3: [{ category_id: 4 }] })
  board = ({ type, page }) => ({ list: goods(type, page), has_more: true })
  rank = effectScope().run(useHomeProductRank)!
  await rank.changeRankType(1)
})

// The first row expected below comes from `beforeEach`. A new board goes back to category 4 and
// its own first period, but keeps the price filter.
test('every board opens with the category that the company sells most; another choice loads anew', async () => {
  await rank.changeCategory(rank.state.categories[0])
  await rank.changeFilters({ price: ['0-20'] })
  await rank.changeRankType(3)
  expect(asked.map(({ type, cat_id, order_key, cus_filter }) => [type, cat_id, order_key, (cus_filter as { price: unknown }).price])).toEqual([
    [1, 4, 'order_num_1d', []],
    [1, 3, 'order_num_1d', []],
    [1, 3, 'order_num_1d', ['0-20']],
    [3, 4, 'kol_num_1d', ['0-20']],
  ])
})

test('categories that could not be loaded are loaded by the next pull', async () => {
  const known = categories
  categories = 'broken'
  // A second instance is needed, as the one from `beforeEach` has its categories already and loads
  // them only on its first call.
  const late = effectScope().run(useHomeProductRank)!
  await late.changeRankType(1)
  expect(late.state.categories).toEqual([])
  categories = known
  await late.reload()
  expect(late.state.categories.map(({ text }) => text)).toEqual(['食品', '家居'])
})

// 4 is in the category tree, so the list is asked for again with it; 9 isn't, so the one request
// without a category is enough.
test.each([
  ['the company\'s category is added', 4, ['', 4]],
  ['without one its rows stay', 9, ['']],
])('a period that is chosen while the categories load stays; %s', async (_name, category_id, categories) => {
  useUserStore().setInfo({ company_category_top3: [{ category_id, category_name: '' }] })
  const late = effectScope().run(useHomeProductRank)!
  // Not awaited, so that the period is chosen while the categories are still on their way.
  const opening = late.changeRankType(3)
  await late.changeFilters({ orderKey: 'kol_num_30d' })
  await opening
  expect(asked.slice(1)).toMatchObject(categories.map(cat_id => ({ type: 3, order_key: 'kol_num_30d', cat_id })))
})

// `has_more` stays true here, so only the limit can end the list: one page from `beforeEach` and
// nine more make 100 rows, and the last three calls send nothing.
test('a board ends at a hundred goods', async () => {
  for (let page = 0; page < 12; page++)
    await rank.list.more()
  expect([rank.list.rows.value.length, asked.length]).toEqual([100, 10])
})

test('a late answer doesn\'t replace the board that was opened after it', async () => {
  let arrive = (_: unknown) => {}
  board = () => new Promise(resolve => arrive = resolve)
  const slow = rank.changeRankType(2)
  // Board 2 must have sent its request before `board` is replaced; otherwise it would get the
  // quick answer and nothing would arrive late.
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  board = ({ type, page }) => ({ list: goods(type, page), has_more: false })
  await rank.changeRankType(3)
  arrive({ list: goods(2, 1), has_more: true })
  await slow
  expect(rank.list.rows.value[0]?.activity_goods_id).toBe('3-1-0')
})

test('the chosen goods stay while the board grows, and go with it', async () => {
  rank.choice.toggle(rank.list.rows.value[2]!)
  await rank.list.more()
  expect(rank.choice.chosen.value.map(({ activity_goods_id }) => activity_goods_id)).toEqual(['1-1-2'])
  // Going back to board 1 brings rows with the same ids, which shows that the choice was dropped
  // and not just hidden with its rows.
  await rank.changeRankType(2)
  await rank.changeRankType(1)
  expect(rank.choice.chosen.value).toEqual([])
})
