import { shallowRef } from 'vue'
import { getCustomerService } from '@/core/api/service'
import { guarded } from '@/core/guarded'

/** The QR code of the person who looks after a course's buyers; for `CourseConsultationDialog`. */
export function useConsultation() {
  const qrCode = shallowRef('')
  const open = guarded(async (positionId: string) => {
    // 0: the course has nobody.
    if (Number(positionId))
      qrCode.value = (await getCustomerService(positionId).catch(() => undefined))?.qrcode_url ?? ''
  })
  return { qrCode, open }
}
