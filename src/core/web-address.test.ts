// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { decorateWebViewUrl } from './web-address'

const own = 'velquarin.example'

// The first four rows gain the parameter, before any fragment; "xtrack_ck" doesn't count as
// already marked. The spread rows must come back unchanged: marked addresses, look-alike or
// foreign hosts, other schemes and empty text.
test.each([
  [`https://WWW.${own.toUpperCase()}/a?b=1#c`, `https://WWW.${own.toUpperCase()}/a?b=1&track_ck=app-velquarin#c`],
  [`//user@${own}:8080/a`, `//user@${own}:8080/a?track_ck=app-velquarin`],
  ['/docs/guide', '/docs/guide?track_ck=app-velquarin'],
  [`https://${own}/?xtrack_ck=1`, `https://${own}/?xtrack_ck=1&track_ck=app-velquarin`],
  ...[`https://${own}/?track_ck=other`, `https://${own}.evil.example/`, `https://not${own}/`, '/\\elsewhere.example/a', ' //elsewhere.example/a', 'https:elsewhere.example/a', 'tel:10086', 'mailto:a@b.c', ''].map(url => [url, url]),
])('%s is opened as %s', (url, opened) => {
  expect(decorateWebViewUrl(url!)).toBe(opened)
})
