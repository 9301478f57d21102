import type { HttpTask } from '@/phone/http'
import { storage } from '@/phone/storage'
import { fields, neededText, record, text } from './answer'
import { recall } from './recall'

/**
 * What the first page waits for, as it was asked when it was last looked at. The next start asks it again at once, before
 * the page itself is there. An answer counts only for whoever asks exactly the same: for another platform, day or person
 * it is dropped.
 */
const keptAt = 'first-questions'
const LIFETIME = 10_000

export interface FirstQuestion { url: string, method: string, payload: object }
const question = record({ url: neededText, method: neededText, payload: fields, day: text })

const asked = new Map<string, HttpTask>()
const nameOf = ({ url, method, payload }: FirstQuestion) => JSON.stringify([method, url, payload])
const kept = () => recall(keptAt, fields) ?? {}
/** Dates go along with the day; `todayText` would bring a library into the start. */
const today = () => new Date(Date.now() - new Date().getTimezoneOffset() * 60_000).toISOString().slice(0, 10)

/** `send` gives each question its headers. */
export function askFirstQuestions(send: (question: FirstQuestion) => HttpTask): void {
  for (const given of Object.values(kept())) {
    try {
      const { day, ...known } = question(given)
      const due = { ...known, payload: JSON.parse(JSON.stringify(known.payload).replaceAll(day || ' ', today())) as object }
      const task = send(due)
      task.response.catch(() => asked.delete(nameOf(due)))
      asked.set(nameOf(due), task)
    }
    catch {
      storage.remove(keptAt)
    }
  }
  setTimeout(() => asked.clear(), LIFETIME)
}

/** The answer that is on its way already. */
export function takeFirstAnswer(question: FirstQuestion): HttpTask | undefined {
  const name = nameOf(question)
  const task = asked.get(name)
  asked.delete(name)
  return task
}

export function keepFirstQuestion(place: string, question: FirstQuestion): void {
  const known = kept()
  const next = { ...question, day: today() }
  if (JSON.stringify(known[place]) !== JSON.stringify(next))
    storage.set(keptAt, { ...known, [place]: next })
}
