// @vitest-environment jsdom
import { readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'

/**
 * Each value goes into a regular expression as alternatives for the variable in a template string.
 * The keys are the prefixes that the table rows carry.
 */
const hosts = { image: 'imageBaseUrl|videoPlayBase|videoCoverBase', page: 'h5PageBaseUrl', poster: 'posterViewBaseUrl' }
const bases = { VITE_IMAGE_BASE_URL: 'image:', VITE_H5_PAGE_BASE_URL: 'page:', VITE_POSTER_VIEW_BASE_URL: 'poster:' }

/** "a-{1-2}" → "a-1", "a-2"; "{a,b}" → "a", "b". */
function spelledOut(path: string): string[] {
  // Expands the first braces and calls itself for those that remain, so "{a,b}-{1-2}" gives four
  // paths. A path without braces comes back alone.
  const [whole, choice] = /\{([^}]+)\}/.exec(path) ?? []
  if (!whole || !choice)
    return [path]
  // A range has one digit at each end; any other content is split at its commas. "3-5" gives a
  // length of 3, and so "3", "4" and "5".
  const [, first, last] = /^(\d)-(\d)$/.exec(choice) ?? []
  const choices = first ? Array.from({ length: Number(last) - Number(first) + 1 }, (_, place) => String(Number(first) + place)) : choice.split(',')
  return choices.flatMap(one => spelledOut(path.replace(whole, one)))
}

const rows = readFileSync('HOSTS.md', 'utf8').split('\n').flatMap((line) => {
  const [, below, paths = ''] = /^\| (image|page|poster) \| (.*?) \|/.exec(line) ?? []
  return [...paths.matchAll(/`([^`]+)`/g)].flatMap(([, path]) => spelledOut(path!.split('?')[0]!).map(one => `${below}:/${one}`))
})

/** "*" matches any text. */
const fits = (pattern: string, address: string) =>
  new RegExp(`^${pattern.split('*').map(part => part.replace(/[.+?^$()[\]{}|\\]/g, '\\$&')).join('.+')}$`).test(address)

/** Generated lists of addresses are imported, so that they are read exactly as in the app. */
const lists = import.meta.glob<object>(['/src/**/*settings.ts', '/src/**/*-steps.ts', '/src/ui/media/emoji.ts', '/src/**/catalogue.ts'])
const sources = import.meta.glob<string>(['/src/**/*.{ts,vue}', '!/src/**/*.test.ts'], { query: '?raw', import: 'default' })

/**
 * Walks nested arrays and objects and keeps the strings that begin with a stubbed base, followed
 * by a path. A base with nothing after its slash is dropped.
 */
function addressesIn(value: unknown): string[] {
  if (typeof value === 'string')
    return /^(?:image|page|poster):\/./.test(value) ? [value] : []
  return value && typeof value === 'object' ? Object.values(value).flatMap(addressesIn) : []
}

test('the table in HOSTS.md lists all addresses that the app requests from other hosts, and no others', async () => {
  // The bases must be stubbed before the lists load, because `addressesIn` recognises an address
  // by these prefixes.
  Object.entries(bases).forEach(([name, base]) => vi.stubEnv(name, base))
  const made = (await Promise.all(Object.values(lists).map(load => load()))).flatMap(module => addressesIn({ ...module }))
  const texts = await Promise.all(Object.values(sources).map(load => load()))
  const written = texts.flatMap(text => Object.entries(hosts).flatMap(([below, name]) =>
    [...text.matchAll(new RegExp(`\\$\\{(?:${name})\\}(/(?:\\$\\{[^}]*\\}|[^\`?$])+)`, 'g'))].map(([, path]) => `${below}:${path!.replace(/\$\{[^}]*\}/g, '*')}`)))

  // If the globs found no lists, the next check would pass without comparing anything.
  expect(made.length).toBeGreaterThan(100)
  expect(made.filter(address => !rows.some(row => fits(row, address))), 'not in the table').toEqual([])
  // Either side may hold the "*", so the match is tried in both directions.
  expect(written.filter(pattern => !rows.some(row => fits(pattern, row) || fits(row, pattern))), 'not in the table').toEqual([])
  // A pattern that generates a list is left out here, as `made` contains the list's addresses.
  const single = written.filter(pattern => !made.some(address => fits(pattern, address)))
  const isAsked = (row: string) => made.some(address => fits(row, address)) || single.some(pattern => fits(pattern, row))
  expect(rows.filter(row => !isAsked(row)), 'asked by nobody').toEqual([])
})

test('the fields of an update in HOSTS.md are those that the app reads', async () => {
  const [, section] = readFileSync('HOSTS.md', 'utf8').split('## Updates')
  const [, example] = /```json\n(.*?)```/s.exec(section!)!
  const explained = [...section!.matchAll(/^\| (`.*?) \|/gm)].flatMap(([, names]) => [...names!.matchAll(/`(\w+)`/g)].map(([, name]) => name!))
  vi.stubEnv('VITE_UPDATE_URL', 'https://updates.example/latest')
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(example)))
  // Makes the import below evaluate the module anew, with the stubbed address in place.
  vi.resetModules()
  const update = await (await import('@/core/updates/update')).findUpdate()

  // The example's fields must all arrive with their values, and the table must then explain
  // exactly the fields that `findUpdate` returns.
  expect(update).toMatchObject(JSON.parse(example!) as object)
  expect(explained.sort()).toEqual(Object.keys(update!).sort())
})
