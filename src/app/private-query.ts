import type { Query } from '@/runtime/types'

/** `info`, `data` and `value` hand over what a person or an account is known by: an address, a profile's entry, typed text. */
const secrets = ['phone', 'unionid', 'openid', 'token', 'old_tel', 'old_account', 'info', 'data', 'value', 'douyinCoopCode']
/** Secret on some pages alone: the code that came by SMS, elsewhere an invitation's, and addresses that open what is a person's own. */
const secretsOfPages = [
  { part: 'register', names: ['code'] },
  { part: 'auth_web_view', names: ['url', 'redirect'] },
  { part: 'withdrawal-detail', names: ['url'] },
  { part: 'feedback-preview', names: ['src'] },
  { part: 'video-diagnosis', names: ['videoUrl'] },
]

/** What of a page's query analytics may know. */
export function withoutSecrets(route: string, query: Query): Query {
  const hidden = [...secrets, ...secretsOfPages.flatMap(({ part, names }) => route.includes(part) ? names : [])]
  return Object.fromEntries(Object.entries(query).filter(([name]) => !hidden.includes(name)))
}
