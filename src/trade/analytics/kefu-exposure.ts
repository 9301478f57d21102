import { watch } from 'vue'
import { trackKefuClick, trackKefuClose, trackKefuExpose } from './kefu-tracking'

interface ServiceQr {
  /** The back end's number for the customer service's place in the app. */
  position: () => number
  /** Whether the code is in a dialog or on a page. */
  entry: 'popup' | 'page'
  visible: () => boolean
  /** Whether its picture has loaded. */
  ready?: () => boolean
}

/**
 * Reports when a customer-service QR code is seen, pressed and closed. Only for codes outside `ServicePopup`, which
 * reports by itself.
 */
export function useKefuExposureTrack({ position, entry, visible, ready = () => true }: ServiceQr) {
  let wasSeen = false
  watch([visible, ready], ([isVisible, isReady]) => {
    if (isVisible && isReady && !wasSeen)
      trackKefuExpose(position(), entry)
    wasSeen = isVisible && (isReady || wasSeen)
  }, { immediate: true, flush: 'sync' })

  return {
    onQrcodeLongpress: () => trackKefuClick(position(), entry),
    onKefuClose: () => wasSeen && trackKefuClose(position(), entry),
  }
}
