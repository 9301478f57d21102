import type { Read, Reader } from '@/core/requests/answer'
import { listOf, record } from '@/core/requests/answer'
import { withCommonHeaders } from '@/core/requests/request'
import { send } from '@/phone/http'
import { apiV3Base } from '@/settings'

/** A value of a wrong type counts as missing: a guide with wrong settings is never shown. */
const exactText = (value: unknown) => typeof value === 'string' ? value.trim() : ''
const exactNumber = (value: unknown) => typeof value === 'number' ? value : 0
const orEmpty = <T>(reader: Reader<T>): Reader<T> => value => reader(value ?? {})

const card = orEmpty(record({ id: exactText, image_url: exactText, customer_service_position_id: exactText }))
export const readGuide = record({
  enabled: (value: unknown) => value === true,
  top_image_url: exactText,
  /** 1: one card, 2: several. */
  display_type: exactNumber,
  single_config: orEmpty(record({ card })),
  /** `layout_type` 1: a grid of `horizontal_columns`, 2: a list. */
  multi_config: orEmpty(record({ layout_type: exactNumber, horizontal_columns: exactNumber, cards: listOf(card) })),
})
export type PrivateDomainGuide = Read<typeof readGuide>

/** The guide for new accounts. It is requested during the log-in, so a failure shows no toast and opens no log-in. */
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
  return readGuide(body.data)
}
