import type { Taken } from '../answers'

export default [
  ['POST /api/monetize_traffic/v1/promote/get_account_detail', { platform: 6, account_id: '90001' }],
] satisfies Taken[]
