import type { Query } from '@/runtime/types'

/** `info`, `data` and `value` may hold an address, a profile or typed text. */
const secrets = ['phone', 'unionid', 'openid', 'token', 'old_tel', 'old_account', 'info', 'data', 'value', 'douyinCoopCode']
/** Secret on these pages only: `code` is an SMS code here but an invitation code elsewhere, and some addresses open personal pages. */
const secretsOfPages = [
  { part: 'register', names: ['code'] },
  { part: 'auth_web_view', names: ['url', 'redirect'] },
  { part: 'withdrawal-detail', names: ['url'] },
  { part: 'feedback-preview', names: ['src'] },
  { part: 'video-diagnosis', names: ['videoUrl'] },
]

/** The part of a page's query that analytics may receive. */
export function withoutSecrets(route: string, query: Query): Query {
  const hidden = [...secrets, ...secretsOfPages.flatMap(({ part, names }) => route.includes(part) ? names : [])]
  return Object.fromEntries(Object.entries(query).filter(([name]) => !hidden.includes(name)))
}
