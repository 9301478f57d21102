import { watch } from 'vue'
import { trackKefuClick, trackKefuClose, trackKefuExpose } from './kefu-tracking'

interface ServiceQr {
  /** The position of the customer service, as the back end numbers them. */
  position: () => number
  /** In a dialog, or on a page. */
  entry: 'popup' | 'page'
  visible: () => boolean
  /** Its picture is there. */
  ready?: () => boolean
}

/** Tells analytics that a service QR code was seen, pressed and closed, where it stands outside of `ServicePopup`. */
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
