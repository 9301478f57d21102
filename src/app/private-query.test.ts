/*
 * Checks which query parameters are left for analytics, page by page.
 */
import { expect, test } from 'vitest'
import { withoutSecrets } from './private-query'

// `code` stays on page "a" but goes on the second page, whose route contains "register"; the last
// query loses its only parameter and becomes empty.
test.each([
  ['a', { phone: '13800000000', code: 'invite', token: 't' }, { code: 'invite' }],
  ['x/register-form/main', { phone: '13800000000', code: '1234', unionid: 'u', openid: 'o', channel: '5' }, { channel: '5' }],
  ['x/address-edit/main', { info: '{"contact_name":"张三","contact_phone":"13800000001"}', is_edit: '1' }, { is_edit: '1' }],
  ['x/rank-set-baseInfo/main', { type: 'other_phone', value: '13800000001' }, { type: 'other_phone' }],
  ['x/withdrawal-detail/down', { url: 'https://files.example/1234.pdf' }, {}],
])('analytics learns no secrets of page "%s"', (route, query, known) => {
  expect(withoutSecrets(route, query)).toEqual(known)
})
