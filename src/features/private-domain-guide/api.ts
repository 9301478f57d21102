import type { Read } from '@/core/answer'
import { apiV3Base } from '@/app/settings'
import { listOf, number, optional, patchOf, record, text } from '@/core/answer'
import { withCommonHeaders } from '@/core/request'
import { send } from '@/phone/http'

const card = patchOf({ id: text, image_url: text, customer_service_position_id: text })
const guide = record({
  /** Only exactly true counts. */
  enabled: (value: unknown) => value === true,
  top_image_url: text,
  /** 1: one card, 2: several. */
  display_type: number,
  single_config: optional(record({ card: optional(card) })),
  /** `layout_type` 1: a grid of `horizontal_columns`, 2: a list. */
  multi_config: optional(record({ layout_type: number, horizontal_columns: number, cards: listOf(card) })),
})
export type PrivateDomainGuide = Read<typeof guide>

/** What greets a new account. Asked beside the log-in, so it neither toasts nor sends anybody to log in. */
export async function fetchPrivateDomainGuide({ withAuthorization = false } = {}): Promise<PrivateDomainGuide> {
  const { statusCode, data } = await send({
    url: `${apiV3Base}/api/developer/v1/private_domain_guide/detail`,
    method: 'GET',
    headers: withCommonHeaders({}, withAuthorization),
    timeout: 5000,
  }).response
  const body = data as { http?: unknown, code?: unknown, data?: unknown } | undefined
  if (statusCode !== 200 || body?.http !== 200 || body.code !== 0 || !body.data)
    throw new Error('Private domain guide request failed')
  return guide(body.data)
}
