/*
 * Runs `storage` against a simulated `localStorage` of limited size. `plugIn` installs it and
 * returns the map behind it, so tests can compare what the phone holds with what `storage`
 * answers. The module's state is shared by the tests, and `storage.clear` empties only the values.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { storage } from './storage'

/** Simulates a phone whose storage holds `room` characters. */
function plugIn(room = Infinity): Map<string, string> {
  const kept = new Map<string, string>()
  const phone = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem(key: string, text: string) {
      // Only values count, not keys; a key's old value is subtracted because the new one replaces
      // it.
      if ([...kept.values(), text].join('').length - (kept.get(key)?.length ?? 0) > room)
        throw new DOMException('full', 'QuotaExceededError')
      kept.set(key, text)
    },
    removeItem: (key: string) => kept.delete(key),
    clear: () => kept.clear(),
  }
  // Like the real storage, it lists its keys as its own properties.
  vi.stubGlobal('localStorage', new Proxy(phone, {
    ownKeys: () => [...kept.keys()],
    // `Object.keys` skips keys without an enumerable descriptor, and `write` uses it to find
    // values to delete.
    getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
  }))
  return kept
}

afterEach(() => {
  storage.clear()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('values are stored as JSON under the given key', () => {
  const kept = plugIn()
  storage.set('UserLoginTools-Token', { accessToken: 't' })
  expect(kept.get('UserLoginTools-Token')).toBe('{"accessToken":"t"}')
  expect(storage.get('UserLoginTools-Token')).toEqual({ accessToken: 't' })
})

test('missing, removed and malformed values read as undefined', () => {
  plugIn().set('foreign', 'not json')
  storage.set('gone', 1)
  storage.remove('gone')
  storage.set('unset', 1)
  storage.set('unset', undefined)
  expect(['foreign', 'gone', 'unset', 'never'].map(key => storage.get(key))).toEqual(Array.from({ length: 4 }))
})

test('a full phone keeps the newest value for the run, and warns once', () => {
  // `warned` is never reset, so this must be the first test that overflows the storage.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const kept = plugIn(5)
  storage.set('a', 'old')
  storage.set('a', 'much longer')
  storage.set('b', 'also too long')
  expect(storage.get('a')).toBe('much longer')
  expect(warn).toHaveBeenCalledTimes(1)

  storage.set('a', 'new')
  expect([storage.get('a'), kept.get('a')]).toEqual(['new', '"new"'])
  storage.clear()
  expect(storage.get('b')).toBeUndefined()
})

test('on a full phone, expendable values are deleted for a login, but not for another expendable value', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const kept = plugIn(20)
  storage.sacrifice([/^queue$/, /history/])
  storage.set('my-history', 'abcd')
  storage.set('queue', 'efgh')
  storage.set('draft', 'ijkl')
  // With quotes this takes 18 characters beside the 12 kept, over the limit of 20, so it stays in
  // memory only.
  storage.set('queue', 'longer than that')
  expect([...kept.keys()]).toEqual(['my-history', 'draft'])
  storage.set('token', 'mnopqr')
  expect([...kept.keys()]).toEqual(['my-history', 'draft', 'token'])
  // The old token goes first, leaving 12 characters; 14 more make 26, so `my-history` is deleted
  // and exactly 20 remain.
  storage.set('token', 'mnopqrstuvwx')
  expect([...kept]).toEqual([['draft', '"ijkl"'], ['token', '"mnopqrstuvwx"']])
})
