import { expect, test } from 'vitest'
import { withoutSecrets } from './private-query'

test.each([
  ['a', { phone: '13800000000', code: 'invite', token: 't' }, { code: 'invite' }],
  ['x/register-form/main', { phone: '13800000000', code: '1234', unionid: 'u', openid: 'o', channel: '5' }, { channel: '5' }],
  ['x/withdrawal-detail/down', { url: 'https://files.example/1234.pdf' }, {}],
])('analytics learns no secrets of page "%s"', (route, query, known) => {
  expect(withoutSecrets(route, query)).toEqual(known)
})
