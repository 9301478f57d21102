import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { getCourseCustomerService } from './api'

/** The QR code of a course's adviser, for `CourseConsultationDialog`. */
export function useConsultation() {
  const qrCode = shallowRef('')
  /** `quiet` shows no error, for calls without a tap of the user. */
  const open = guarded(async (positionId: string, { quiet = false } = {}) => {
    let failure: unknown
    // 0 means that the course has no adviser.
    const card = Number(positionId) ? await getCourseCustomerService(positionId).catch((reason: unknown) => { failure = reason }) : undefined
    qrCode.value = card?.qrcode_url ?? ''
    if (!qrCode.value && !quiet)
      tellFailure(failure, '暂时无法获取客服二维码，请稍后重试')
  })
  return { qrCode, open }
}
