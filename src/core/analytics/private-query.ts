import type { Query } from '@/runtime/types'

const secrets = ['phone', 'unionid', 'openid', 'token']

/** What of a page's query analytics may know. Where people register, `code` is what they got by SMS; elsewhere an invitation's. */
export const withoutSecrets = (route: string, query: Query): Query => Object.fromEntries(Object.entries(query)
  .filter(([name]) => !secrets.includes(name) && !(name === 'code' && route.includes('register'))))
