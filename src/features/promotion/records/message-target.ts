import type { PromotionVoucher } from '../vouchers'
import type { Read } from '@/core/requests/answer'
import { number, optional, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { readMyRefill, readVoucher } from '../vouchers'
import { extractRecordFields } from '../web-records'

const target = record({
  /** 1: a voucher, 2: a reported work, 3: a voucher that waits for works. */
  target_kind: number,
  voucher: optional(readVoucher),
  refill: optional(readMyRefill),
  can_refill: (value: unknown) => value === true,
  reject_reason: text,
  /** Further data of the voucher from its web platform. */
  qfy_web_apply_context: (value: unknown) => ({ ...value as object | undefined }),
})
export type MessageTarget = Read<typeof target>

/** The voucher or work that a message is about; undefined when it no longer exists. */
export async function getMessageTarget(event_id: string): Promise<MessageTarget | undefined> {
  const found = await requestV3({ url: '/api/monetize_traffic/v1/promote/get_project_progress_message_target', payload: { event_id }, read: target })
  const { target_kind, voucher, refill } = found
  return (target_kind === 2 ? refill : [1, 3].includes(target_kind) && voucher) ? found : undefined
}

/** The voucher with all that is known of it, for the form. */
export function voucherForReport({ qfy_web_apply_context }: MessageTarget, voucher: PromotionVoucher): PromotionVoucher {
  const own = { ...voucher.fields as object | undefined }
  return { ...voucher, fields: { ...own, ...extractRecordFields({ ...voucher, fields: { ...own, ...qfy_web_apply_context } }) } }
}
