// @vitest-environment jsdom
import type { FirstQuestion } from './first-questions'
import type { HttpTask } from '@/phone/http'
import { beforeEach, expect, test, vi } from 'vitest'
import { askFirstQuestions, keepFirstQuestion, takeFirstAnswer } from './first-questions'

/**
 * Shared by `send` and all tests here, so it must be emptied before each one.
 */
const asked: FirstQuestion[] = []
const send = (question: FirstQuestion) => {
  asked.push(question)
  // The response never settles, so the clean-up that follows an answer never runs and the task
  // stays available to `takeFirstAnswer`.
  return { response: new Promise(() => {}) } as HttpTask
}
const totals = (payload: object): FirstQuestion => ({ url: 'https://api.example/totals', method: 'POST', payload })
const at = (host: string) => (url: string) => url.startsWith(`${host}/`)
/**
 * Without a zone, these texts are read as local time, like the `setHours` bounds that they must
 * match.
 */
const bounds = (day: string) => [new Date(`${day}T00:00:00`).getTime(), new Date(`${day}T23:59:59.999`).getTime()]
/**
 * Rounds down as the stored form does: 23:59:59.999 becomes the second of 23:59:59.
 */
const inSeconds = (times: number[]) => times.map(time => Math.floor(time / 1000))

beforeEach(() => {
  localStorage.clear()
  asked.length = 0
  vi.useFakeTimers({ now: new Date('2026-03-09T20:00:00') })
  return () => vi.useRealTimers()
})

test.each<[string, (day: string) => object]>([
  ['days', day => ({ time_type: 'today', start_date: day, end_date: day })],
  ['times in ms', day => ({ time: bounds(day) })],
  ['times in seconds', day => ({ req_source: 1, time: inSeconds(bounds(day)) })],
])('a request for today in %s is sent for the new day at the next start, once and with the same login', (_how, payloadOf) => {
  keepFirstQuestion('totals', totals(payloadOf('2026-03-09')))
  // A request for other days doesn't replace the stored one.
  keepFirstQuestion('totals', totals(payloadOf('2026-02-01')))
  // Two days later, the placeholders must be filled with the dates of 11 March, not those of the
  // day of storing.
  vi.setSystemTime(new Date('2026-03-11T08:00:00'))
  askFirstQuestions('bearer mine', at('https://api.example'), send)
  const today = totals(payloadOf('2026-03-11'))
  expect(asked).toEqual([today])
  // The order matters. Asking with the other login finds nothing and leaves the entry in place;
  // the right login then takes it, and taking removes it, so the third call gets nothing.
  expect([takeFirstAnswer(today, 'bearer other'), takeFirstAnswer(today, 'bearer mine'), takeFirstAnswer(today, 'bearer mine')])
    .toEqual([undefined, expect.anything(), undefined])
})

test('after the back end has moved, its old host receives no login token', () => {
  const today = totals({ start_date: '2026-03-09' })
  keepFirstQuestion('totals', today)
  // The stored address fails the host check, which drops the whole store. The next call therefore
  // sends nothing, although its host would fit.
  askFirstQuestions('bearer mine', at('https://new.example'), send)
  askFirstQuestions('bearer mine', at('https://api.example'), send)
  expect(asked).toEqual([])
  keepFirstQuestion('totals', { ...today, url: 'https://new.example/totals' })
  askFirstQuestions('bearer mine', at('https://new.example'), send)
  expect(asked).toEqual([{ ...today, url: 'https://new.example/totals' }])
})
