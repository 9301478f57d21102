import type { Read } from '@/core/requests/answer'
import { patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The places in the app whose QR codes come from the second endpoint. */
const secondSource = new Set([
  202, 217, 219, 220, 221, 222, 223, 224, 226, 231, 232, 234, 235, 238, 268, 269, 270, 271, 305, 310, 312, 315, 320, 322,
  327, 419, 420, 421, 422, 423, 424, 425, 431, 432,
])

const kefuCard = patchOf({ qrcode_url: text, name: text, wechat: text })
/** Without a `qrcode_url`, there is nothing to show. */
export type KefuCard = Read<typeof kefuCard>

export const getCustomerService = (position: number | string) => requestV3({
  url: '/api/user_center/v1/customer_service_position/get_customer_service',
  payload: { id: String(position), source: secondSource.has(Number(position)) ? 2 : 1, isTokenNotRequired: false },
  read: kefuCard,
})
