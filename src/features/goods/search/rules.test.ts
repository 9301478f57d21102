/*
 * Checks the pure rules behind the goods screens without opening a page: category choice and
 * search, link presets, quick tags, pallets, the viewing history and commissions. A small category
 * tree serves the first tests, while the others build their own data. Where a test uses `toBe` on
 * an object, it demands the very same object and not just an equal one.
 */
import type { Category } from '@/trade/goods/selection'
import { expect, test } from 'vitest'
import { presetOf, promotionQuery, sortOptions } from '@/features/goods/shared/list/selection-query'
import { commissionOf, investmentRateText } from './collect/followed-goods'
import { choiceIn, choiceOf, enter, leaveTo, matchesOf, pathOf, rowsOf } from './filters/category-choice'
import { filterValues } from './filters/quick-tags'
import { daysOf } from './history/view-history'
import { cleanPrice, cleanRate, createPalletForm, objectionTo } from './pallets/pallet-form'
import { chosenOf, markOf, recommendCategories, toggleCategory, toggleChild } from './pallets/recommend-categories'

/**
 * `givenId` equals `id` here, so these tests don't tell the two apart.
 */
const node = (id: string, text: string, child: Category[] = []): Category => ({ id, givenId: id, text, parent_id: '', child })
const nuts = node('11', '坚果', [node('111', '坚果礼盒'), node('112', '散装')])
const food = node('1', '坚果食品', [nuts, node('12', '糕点')])
const tree = [food, node('2', '家居')]

test('the user opens categories level by level, and goes back', () => {
  const inFood = enter({ opened: [] }, food)
  expect(pathOf(inFood)).toEqual([food])
  const inNuts = enter(inFood, nuts)
  expect(rowsOf(tree, inNuts)).toBe(nuts.child)
  // A marked category ends the path, after the opened ones.
  expect(pathOf({ ...inNuts, marked: nuts.child[1] })).toEqual([food, nuts, nuts.child[1]])
  // The number is the index of the last level that stays open: 0 keeps only `food`, 1 keeps `nuts`
  // as well.
  expect(leaveTo(inNuts, 0)).toEqual(choiceOf([food]))
  expect(pathOf(leaveTo(inNuts, 1))).toEqual([food, nuts])
})

test('a mark among the main categories stays when the whole tree arrives', () => {
  // The same ids as in `tree`, but without children, as before the whole tree has arrived.
  const early = [node('1', '坚果食品'), node('2', '家居')]
  expect(choiceIn(tree, { opened: [], marked: early[0] })).toEqual({ opened: [], marked: food })
  expect(choiceIn(tree, enter({ opened: [] }, early[0]!)).marked).toBe(food)
  expect(choiceIn(tree, { opened: [] })).toEqual({ opened: [] })
})

test('a word finds categories on all levels, and their names are split for its highlight', () => {
  // Each `|` stands where the word was cut out: 坚果食品 searched for 坚果 gives an empty piece and 食品,
  // so '|食品'.
  const found = (word: string) => matchesOf(tree, word).map(({ pieces }) => pieces.join('|'))
  // 糕点 and 散装 are missing although 坚果 occurs in their paths: a category's own name must contain
  // the word.
  expect(found('坚果')).toEqual(['|食品', '|食品-|', '|食品-|-|礼盒'])
  expect(found('散装')).toEqual(['坚果食品-坚果-|'])
})

test.each([
  ['a tag that the library knows', { tags: 'is_assured' }, { tags: '', is_assured: 1, cat_id: '', query_type: 'title' }],
  ['any other tag', { tags: 'new_year' }, { tags: 'new_year' }],
  ['categories, which go before tags', { cat_id: '3', second_cid: '31', tags: 'is_assured', commission_amount_min: '9' }, { cat_id: ['3'], first_cid: '', second_cid: ['31'], commission_amount_min: '9', tags: '' }],
])('a link presets %s', (_, query, expected) => {
  const asked = promotionQuery('HTTPS://goods.example/1', { ...presetOf(query), orderKey: sortOptions[0]!.type, orderBy: 'desc' }, 1)
  // `query_type` comes last and so replaces the 'title' of the first case, because the keyword is
  // a link, even with its scheme in capitals.
  expect(asked).toMatchObject({ ...expected, query_type: 'link' })
})

// 500 is the first value that lights the tag. Below it the tag is taken out, even if it was active
// before.
test.each([
  ['499', ['has_sxt', 'sales_threshold'], ['has_sxt']],
  ['500', ['has_sxt'], ['has_sxt', 'sales_threshold']],
  ['-1', ['sales_threshold'], []],
] as const)('a sample threshold of %s decides whether 领样门槛低 is lit', (sales_threshold, active, expected) => {
  const { tags, values } = filterValues({ sales_threshold }, active)
  expect(tags).toEqual(expected)
  expect(values).toMatchObject({ sales_threshold, has_brand: '' })
})

test('at most five main categories can be chosen, but any number of their sub-categories', () => {
  const tree = Array.from({ length: 6 }, (_, index) => node(`${index}`, `类目${index}`, [node(`${index}1`, 'a'), node(`${index}2`, 'b')]))
  // Five categories with one of their two children each. The id 'gone' isn't in the tree, so
  // `chosenOf` drops it.
  const full = chosenOf(tree, tree.slice(0, 5).map(({ id }) => ({ id, cate_name: '', children: [`${id}1`, 'gone'] })))
  expect(toggleCategory(full, tree[5]!)).toBeUndefined()
  expect(toggleChild(full, tree[5]!, '52')).toBeUndefined()

  // The limit holds only for new main categories; one that is already chosen can still be
  // completed.
  const whole = toggleCategory(full, tree[4]!)!
  expect([markOf(full, tree[4]!), markOf(whole, tree[4]!)]).toEqual(['part', 'all'])
  // Toggling a complete category removes it, which leaves four and makes room for the sixth.
  const freed = toggleCategory(whole, tree[4]!)!
  expect(recommendCategories(tree, toggleChild(freed, tree[5]!, '52')!).at(-1)).toEqual({ id: '5', cate_name: '类目5', children: ['52'] })
})

// The columns are the typed text, the price and the rate.
test.each([
  ['12.345', '12.34', '12'],
  ['12.5', '12.5', '12'],
  ['150', '150', '100'],
  ['-3', '', ''],
  ['约20', '', ''],
])('"%s" typed as a bound of a pallet is a price of "%s" or a rate of "%s"', (typed, price, rate) => {
  expect([cleanPrice(typed), cleanRate(typed)]).toEqual([price, rate])
})

test.each([
  [{ pallet_name: ' ' }, '请输入货盘名称'],
  [{ category_id: [] }, '请选择推荐商品类目'],
  [{ min_price: '9', max_price: '10' }, undefined],
  [{ min_price: '9', max_price: '' }, undefined],
  [{ min_price: '10', max_price: '9.9' }, '最低价格不能大于最高价格'],
  [{ min_commission_rate: '30', max_commission_rate: '5' }, '最低佣金率不能大于最高佣金率'],
])('a pallet with %o: %s', (more, objection) => {
  // `more` is spread last, so each case spoils or sets just the fields it names in a pallet that
  // could otherwise be saved.
  expect(objectionTo(createPalletForm({ pallet_name: '零食', category_id: [{ id: 1 }], ...more }))).toBe(objection)
})

test('views of one day form one group, even from several pages; unchanged days keep their records', () => {
  // Seconds, not milliseconds. Month 2 is March, as `Date` counts months from 0.
  const view = (day: number) => ({ last_view_at: new Date(2026, 2, day, 12).getTime() / 1000 }) as Parameters<typeof daysOf>[0][number]
  const rows = [view(9), view(8), view(2)]
  const first = daysOf(rows)
  expect(first.map(({ date, weeks }) => `${date} ${weeks}`)).toEqual(['2026-03-09 周一', '2026-03-08 周日', '2026-03-02 周一'])
  // The added view falls on the last day, so that group grows to two while the first day's object
  // is reused from `first`.
  const next = daysOf([...rows, view(2)], first)
  expect(next.map(({ list }) => list.length)).toEqual([1, 1, 2])
  expect(next[0]).toBe(first[0])
})

test('followed goods: a missing commission is calculated, and an investment rate has several names', () => {
  const goods = (more: object) => ({ price: 9900, commission_rate: 2000, commission_rate_all: 20, ...more }) as Parameters<typeof commissionOf>[0]
  // An amount of 0 counts as missing. The rate is in hundredths of a percent: 9900 × 2000 / 10000
  // = 1980.
  expect(commissionOf(goods({ commission_amount: 0 }))).toBe(1980)
  // 1990 × 2500 / 10000 = 497.5, which is rounded to 498.
  expect(commissionOf(goods({ price: 1990, commission_rate: 2500 }))).toBe(498)
  // A given estimate goes before the calculated 1980, and its text becomes a number.
  expect(commissionOf(goods({ estimated_commission_amount: '350' }))).toBe(350)
  expect(investmentRateText(goods({ open_commission_rate: 1250 }))).toBe('12.5')
  expect(investmentRateText(goods({ open_commission_rate: 0 }))).toBe('')
})
