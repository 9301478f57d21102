/*
 * Sends each listed request to the sandbox with the check-only header and gathers the complaints
 * that come back. Each module of requests becomes one test, named by its path, which passes when
 * no complaint is left.
 */
import type { Taken } from './answers'
import { expect, test } from 'vitest'
import { sandbox } from './server'
import { CHECK_ONLY, MISFIT } from './takes'

/** Requests that look odd but are accepted by the back end: 0 and "0" for none, numbers sent as texts, missing fields. */
const areas = Object.entries(import.meta.glob<Taken[]>('./taken/*.ts', { eager: true, import: 'default' }))

test.each(areas)('%s: the demo world takes what the back end takes', async (_area, taken) => {
  const misfits = await Promise.all(taken.map(async ([endpoint, asked]) => {
    const [method, path] = endpoint.split(' ') as [string, string]
    const isRead = method === 'GET'
    const query = new URLSearchParams(isRead ? Object.entries(asked).map(([name, value]) => [name, String(value)]) : [])
    const body = isRead ? undefined : typeof asked === 'string' ? asked : JSON.stringify(asked)
    const answer = await sandbox.request(`${path}?${query}`, { method, body, headers: { [CHECK_ONLY]: '1' } })
    // A misfit header is reported first. Without one, status 204 gives an empty text, which the
    // filter drops, while a 404 would be reported with its endpoint.
    return decodeURIComponent(answer.headers.get(MISFIT) ?? (answer.status === 204 ? '' : `${endpoint}: ${answer.status}`))
  }))
  expect(misfits.filter(Boolean)).toEqual([])
})
