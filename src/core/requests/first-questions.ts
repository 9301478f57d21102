import type { HttpResponse, HttpTask } from '@/phone/http'
import { storage } from '@/phone/storage'
import { appEvents } from '../events'
import { fields, neededText, record } from './answer'
import { recall } from './recall'
import { ACCEPTED } from './refusal'

/**
 * The first page's requests, stored so that the next start can send them before the page is loaded. An answer is used
 * only for the same request with the same login.
 */
const keptAt = 'first-questions'
const LIFETIME = 10_000

export interface FirstQuestion { url: string, method: string, payload: object }
/** `payload`: as JSON, with placeholders for today's times. */
const question = record({ url: neededText, method: neededText, payload: neededText })

/** Today's date in all forms that requests use. Without `dayjs`, which would slow down the start. */
function todaysTimes(): [name: string, time: string][] {
  const start = new Date().setHours(0, 0, 0, 0)
  const end = new Date().setHours(23, 59, 59, 999)
  const day = new Date(start - new Date(start).getTimezoneOffset() * 60_000).toISOString().slice(0, 10)
  return [['<day>', day], ['<start>', `${start}`], ['<end>', `${end}`], ['<start s>', `${start / 1000}`], ['<end s>', `${Math.floor(end / 1000)}`]]
}

const asked = new Map<string, HttpTask>()
/** The answers belong to the user who has just logged out. */
appEvents.on('loginTokenCleared', () => asked.clear())
const isSuccess = ({ statusCode, data }: HttpResponse) => statusCode < 300 && [0, ACCEPTED].includes(Number(fields(data).code))
const nameOf = ({ url, method, payload }: FirstQuestion, login: string) => JSON.stringify([login, method, url, payload])
const kept = () => recall(keptAt, fields) ?? {}

/** `send` adds the login, so stored addresses outside of today's API are dropped. */
export function askFirstQuestions(login: string, isApi: (url: string) => boolean, send: (question: FirstQuestion) => HttpTask): void {
  for (const given of Object.values(kept())) {
    try {
      const { payload, ...known } = question(given)
      if (!isApi(known.url))
        throw new Error('the back end has moved')
      const due = { ...known, payload: JSON.parse(todaysTimes().reduce((text, [name, time]) => text.replaceAll(name, time), payload)) as object }
      const task = send(due)
      const name = nameOf(due, login)
      asked.set(name, task)
      // A page that opens later, or a retry, asks again.
      task.response.then(isSuccess, () => false).then(isUseful => isUseful || asked.delete(name), () => {})
    }
    catch {
      storage.remove(keptAt)
    }
  }
  setTimeout(() => asked.clear(), LIFETIME)
}

/** The answer to a request that was already sent at the start. */
export function takeFirstAnswer(question: FirstQuestion, login: string): HttpTask | undefined {
  const name = nameOf(question, login)
  const task = asked.get(name)
  asked.delete(name)
  return task
}

const otherTime = /\d{4}-\d\d-\d\d|\b1\d{9}(?:\d{3})?\b/

/** The app starts with today's data, so requests for other days aren't stored. */
export function keepFirstQuestion(place: string, { url, method, payload }: FirstQuestion): void {
  const text = todaysTimes().reduce((text, [name, time]) => text.replaceAll(time, name), JSON.stringify(payload))
  if (otherTime.test(text))
    return
  const known = kept()
  const next = { url, method, payload: text }
  if (JSON.stringify(known[place]) !== JSON.stringify(next))
    storage.set(keptAt, { ...known, [place]: next })
}
