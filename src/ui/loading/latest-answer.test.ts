// @vitest-environment jsdom
import type { OwnAnswer } from './latest-answer'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useLatestAnswer } from './latest-answer'

/**
 * Each question stays open until a test settles it by its index, which lets old and new ones end
 * in any order.
 */
const asked: { about: string, answer: (given: number) => void, fail: () => void }[] = []
const days = ref('今日')
let income: OwnAnswer<number>

/** Waits until the next question is sent. */
const sent = () => vi.advanceTimersByTimeAsync(50)

beforeEach(async () => {
  // The clock must be faked before the first question is scheduled. The scope stands in for a
  // component, so that stopping it ends the watchers; Vitest calls the returned function after
  // each test.
  vi.useFakeTimers()
  asked.length = 0
  days.value = '今日'
  const scope = effectScope()
  income = scope.run(() => useLatestAnswer(() => new Promise<number>((answer, reject) => asked.push({ about: days.value, answer, fail: () => reject(new Error('lost')) })), { on: [days] }))!
  await sent()
  return () => {
    scope.stop()
    vi.useRealTimers()
  }
})

test.each(['answer', 'fail'] as const)('the old question\'s %s counts for nothing, even if it comes before the new question is sent', async (end) => {
  days.value = '近30天'
  await nextTick()
  // The watcher has already run and dropped question 0, while question 1 still waits for its 50
  // ms. Neither the value nor the error may show.
  asked[0]![end](111)
  await nextTick()
  expect([income.answer.value, income.failure.value, income.busy.value]).toEqual([undefined, undefined, true])
  await sent()
  asked[1]!.answer(3000)
  await nextTick()
  expect([income.answer.value, income.failure.value, income.outdated.value]).toEqual([3000, undefined, false])
})

test('a deed shows its result at once, also when the next answer is still the old one', async () => {
  asked[0]!.answer(5)
  await nextTick()
  income.changed(() => 0)
  expect([income.answer.value, income.outdated.value]).toEqual([0, false])
  await sent()
  asked[1]!.answer(5)
  await nextTick()
  // The deed's result is applied to the late 5 as well, so 0 stays. It is then used up, which is
  // why the next answer, 6, shows unchanged.
  expect(income.answer.value).toBe(0)
  income.reload()
  await sent()
  asked[2]!.answer(6)
  await nextTick()
  expect(income.answer.value).toBe(6)
  // Without a known result, the old answer can't be used until the next one.
  income.changed()
  expect([income.answer.value, income.outdated.value]).toEqual([6, true])
})
