import { number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Clips of the day that cost nothing: how many can still be claimed, and how many wait to be used. */
export const queryFreeQuota = () => requestV3({
  url: '/api/slice/v1/free_quota/query',
  read: record({ claimable: number, available: number }),
})
