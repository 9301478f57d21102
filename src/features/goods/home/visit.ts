import { requestV2 } from '@/core/requests/request'
import { unixSecondsText } from '@/trade/operator/track-events'

/** The back end counts visits of the goods tab. */
export const reportGoodsVisit = (): void => void requestV2({
  url: '/zevo/api/v1/data-tracking-log/create',
  method: 'POST',
  payload: { event_type: 4, operation_time: unixSecondsText(), extra: '', device_info: 'applet' },
  ignoreDefaultErrorToast: true,
}).catch(() => {})
