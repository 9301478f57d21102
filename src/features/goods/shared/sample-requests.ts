import { listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

/** Requests for free samples. They resolve to the whole answer, because the screens show its `msg`. */

/** The back end's code for goods without samples. */
export const NO_SAMPLES = 5082
const withoutSamples = listOf(record({ id: text }))
/** Checks whether the goods have samples. Several ids are joined with commas. */
export const validateSampleProducts = (payload: { activity_goods_id: string }) => requestV2({
  url: '/zevo/v2/compass_sample_apply/validate_product',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  // Only a refusal contains a list; other answers have unneeded data here.
  read: value => Array.isArray(value) ? withoutSamples(value) : [],
})

type ApplyId = string | number

/** Confirms that the sample has arrived. */
export const confirmSampleReceipt = (payload: { apply_id: ApplyId }) =>
  requestV2({ url: '/zevo/v1/compass_sample_apply/mannal_receipt', payload, ignoreDefaultErrorToast: true })

/** Homework is a video or live stream that the seller owes for a sample. */
interface Homework { apply_id: ApplyId, image: string[], content: string }

export const submitSampleHomework = (payload: Homework) =>
  requestV2({ url: '/zevo/v1/compass_sample_apply/hand_submit_opus', method: 'POST', payload, ignoreDefaultErrorToast: true })

/** Declares that there will be no homework, with a reason. */
export const declareSampleHomeworkUnable = (payload: Homework & { talent_reason: string }) => requestV2({
  url: '/zevo/v1/compass_sample_apply/unable_submit_opus',
  method: 'POST',
  payload: { ...payload, type: 1 },
  ignoreDefaultErrorToast: true,
})

/** Withdraws homework or such a declaration while it is under review. */
export const withdrawSampleHomework = (payload: { apply_id: ApplyId }) =>
  requestV2({ url: '/zevo/v1/compass_sample_apply/revoke_unable_submit_opus', method: 'POST', payload, ignoreDefaultErrorToast: true })
