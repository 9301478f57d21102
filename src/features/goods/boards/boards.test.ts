// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import { formatPromoterNum, kuaishouBoards } from './kuaishou'
import { useHotBoard } from './use-hot-board'

test('numbers of talents are rounded', () => {
  // Below 50 there is one text for all, an empty count included. Up to 9999 the number is cut down
  // to its first digit, so 999 gives `900+`. From there on it is in 万 with one decimal, and 99999
  // rounds up to `10.0w+`. Other texts pass unchanged.
  const cases = [[0, '50-'], ['', '50-'], [49, '50-'], [50, '50+'], [123, '100+'], [999, '900+'], [1000, '1000+'], [9999, '9000+'], [12345, '1.2w+'], [99999, '10.0w+'], ['很多', '很多']] as const
  expect(cases.map(([count]) => formatPromoterNum(count))).toEqual(cases.map(([, text]) => text))
})

test('a period that is chosen before the link\'s category is loaded stays', async () => {
  const asked: unknown[] = []
  // Even a resolved promise delivers later, so `changePeriod` below runs before the categories are
  // there.
  const categories = Promise.resolve([{ id: 7, text: '食品', child: [] }])
  const load = async (question: unknown) => {
    asked.push(question)
    return { list: [] }
  }
  // The scope stands in for a component, which the composable would otherwise run in.
  const board = effectScope().run(() => useHotBoard({ ...kuaishouBoards, categories: () => categories, load }, { cat_id: '7' }))!
  board.changePeriod('6')
  await expect.poll(() => asked.at(-1)).toMatchObject({ category: 7, period: '6' })
})
