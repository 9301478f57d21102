import { number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The free clips of the day: how many can still be claimed, and how many are claimed but not used. */
export const queryFreeQuota = () => requestV3({
  url: '/api/slice/v1/free_quota/query',
  read: record({ claimable: number, available: number }),
})
