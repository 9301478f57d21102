// @vitest-environment jsdom
import { Blob } from 'node:buffer'
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import { version as appVersion } from '../../../package.json'
import { checkForUpdate } from './update'
import { awaitUpdateKey, packageKey, packageTakerKey } from './update-keys'

// Only the update address is replaced; the other settings stay real. Its origin is the one that
// packages must come from.
vi.mock('@/settings', async original => ({ ...await original<object>(), updateUrl: 'https://updates.example/latest' }))

const fetched = vi.fn<(address: string) => Promise<Response>>()
vi.stubGlobal('fetch', fetched)
// jsdom's own Blob can't be read.
vi.stubGlobal('Blob', Blob)

const FILE = 'the new app'
const SHA = '5d5db7ab2ed5c9b8b8d7a1e5a4d7f0c1'
/**
 * Each byte becomes two hexadecimal digits; without the padding, 10 would give "a" instead of "0a"
 * and the digest would come out too short.
 */
const digest = async () => [...new Uint8Array(await crypto.subtle.digest('SHA-256', new TextEncoder().encode(FILE)))].map(byte => byte.toString(16).padStart(2, '0')).join('')

beforeEach(() => {
  localStorage.clear()
  // Starts as true, so that finding false afterwards proves that the check itself cleared it.
  storage.set(awaitUpdateKey, true)
})

// Each row's object overrides fields of an otherwise valid announcement; the boolean tells whether
// the package should be stored.
test.each<[string, object, boolean]>([
  ['that is what was announced', { size: FILE.length }, true],
  ['of another size', { size: 5 }, false],
  ['of another content', { sha256: SHA }, false],
  ['without a digest', { sha256: '' }, false],
  ['that is newer', { version: '99.0' }, true],
  ['that is older', { version: '0.9.9' }, false],
  ['from another host', { url: 'https://elsewhere.example/a.wgt' }, false],
  ['sent in the clear', { url: 'http://updates.example/a.wgt' }, false],
])('a silent package %s', async (_name, announced, taken) => {
  const update = { code: 1, is_silently: true, url: '/a.wgt', sha256: await digest(), ...announced }
  // One stub plays both servers: an address containing "latest" gets the announcement, any other
  // the package's bytes.
  fetched.mockImplementation(address => Promise.resolve(address.includes('latest') ? new Response(JSON.stringify(update)) : new Response(FILE, { headers: { 'content-type': 'application/zip' } })))
  await checkForUpdate('')
  // Path and version are expected together or not at all, and the popups are released even when
  // the package is refused.
  expect([storage.get(packageKey), storage.get(packageTakerKey)]).toEqual(taken ? ['update.wgt', appVersion] : [undefined, undefined])
  expect(storage.get(awaitUpdateKey)).toBe(false)
})

test('a failed check doesn\'t block the popups', async () => {
  fetched.mockRejectedValue(new TypeError('offline'))
  expect(await checkForUpdate('test')).toEqual({ code: 0, is_silently: false })
  expect(storage.get(awaitUpdateKey)).toBe(false)
})
