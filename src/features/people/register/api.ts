import { record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The inviter behind a code; empty when there is none. */
export const fetchPromoterInfo = (payload: { invite_code: string }) => requestV3({
  url: '/api/promoter_center/v1/center/promoter_info',
  payload,
  // A registration waits for it.
  timeout: 20_000,
  read: record({ company_avatar: text, company_name: text }),
})
