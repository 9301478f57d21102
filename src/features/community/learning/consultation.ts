import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { getCustomerService } from '@/trade/people/service'

/** The QR code of the person who looks after a course's buyers; for `CourseConsultationDialog`. */
export function useConsultation() {
  const qrCode = shallowRef('')
  /** `quiet`: nobody asked for it with a tap. */
  const open = guarded(async (positionId: string, { quiet = false } = {}) => {
    let failure: unknown
    // 0: the course has nobody.
    const card = Number(positionId) ? await getCustomerService(positionId).catch((reason: unknown) => { failure = reason }) : undefined
    qrCode.value = card?.qrcode_url ?? ''
    if (!qrCode.value && !quiet)
      tellFailure(failure, '暂时无法获取客服二维码，请稍后重试')
  })
  return { qrCode, open }
}
