import { listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

/** Free samples. All resolve with the whole answer, refused or not: the screens show its `msg`. */

/** 5082: these can't be had as samples. */
export const NO_SAMPLES = 5082
const withoutSamples = listOf(record({ id: text }))
/** May they be asked for? Several ids are joined with commas. */
export const validateSampleProducts = (payload: { activity_goods_id: string }) => requestV2({
  url: '/zevo/v2/compass_sample_apply/validate_product',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  // Only a refusal has something to list; whatever else stands there doesn't matter.
  read: value => Array.isArray(value) ? withoutSamples(value) : [],
})

type ApplyId = string | number

/** It has arrived. */
export const confirmSampleReceipt = (payload: { apply_id: ApplyId }) =>
  requestV2({ url: '/zevo/v1/compass_sample_apply/mannal_receipt', payload, ignoreDefaultErrorToast: true })

/** Homework: the videos or streams that a sample obliges to. */
interface Homework { apply_id: ApplyId, image: string[], content: string }

export const submitSampleHomework = (payload: Homework) =>
  requestV2({ url: '/zevo/v1/compass_sample_apply/hand_submit_opus', method: 'POST', payload, ignoreDefaultErrorToast: true })

/** There will be none. */
export const declareSampleHomeworkUnable = (payload: Homework & { talent_reason: string }) => requestV2({
  url: '/zevo/v1/compass_sample_apply/unable_submit_opus',
  method: 'POST',
  payload: { ...payload, type: 1 },
  ignoreDefaultErrorToast: true,
})

/** Takes either of the two back while it is under review. */
export const withdrawSampleHomework = (payload: { apply_id: ApplyId }) =>
  requestV2({ url: '/zevo/v1/compass_sample_apply/revoke_unable_submit_opus', method: 'POST', payload, ignoreDefaultErrorToast: true })
