// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { linkOfMessage, parseLinkQuery } from './push'

const accounts = '/subpackages/packageForAccountList/main/main'
const reminder = 'entry_source=account_auth_expired_reminder'

// Platform 8 is one that users are reminded of, 9 isn't; a link that already names the reminder
// doesn't get it twice.
test.each([
  ['pages/mine/main', '/pages/mine/main'],
  [' /pages/mine/main ', '/pages/mine/main'],
  [`${accounts}?platformId=8`, `${accounts}?platformId=8&${reminder}`],
  [`${accounts}?platformId=9`, `${accounts}?platformId=9`],
  [`${accounts}?platformId=8&${reminder}`, `${accounts}?platformId=8&${reminder}`],
  [accounts, accounts],
  [undefined, undefined],
  [7, undefined],
])('a tapped message with %s opens %s', (jumplink, link) => {
  expect(linkOfMessage(jumplink)).toBe(link)
})

test('a value in a link ends at its second "="; a malformed "%" stays', () => {
  // The first `x` is cut to 1, then the later `x=3` replaces it; "=z" has no name and is dropped.
  expect(parseLinkQuery('/a?x=1=2&y=50%&=z&n=%E5%A5%BD&x=3')).toEqual({ x: '3', y: '50%', n: '好' })
})
