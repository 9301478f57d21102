import type { Ref } from 'vue'
import { nextTick, shallowRef, watch } from 'vue'
import { appEvents } from '@/core/events'
import { storage } from '@/phone/storage'
import { reportTrackEvents, unixSecondsText } from '@/trade/operator/track-events'
import { styleEventIds } from './settings'

const STYLE = 'packageForAsyncForDIZE-OrderHomePage-isNewStyle'

const report = (event_id: string | undefined, event_time: string) => void reportTrackEvents([{ event_id, event_time, data_id: '' }]).catch(() => {})

/** The old or the new look of the orders tab. The back end counts which look is used, once the page has settled, and each change. */
export function useLook(isSettled: Readonly<Ref<boolean>>) {
  const isNewStyle = shallowRef(!!storage.get(STYLE))

  function switchStyle(): void {
    isNewStyle.value = !isNewStyle.value
    storage.set(STYLE, isNewStyle.value)
    report(isNewStyle.value ? styleEventIds.toNew : styleEventIds.toOld, unixSecondsText())
    void nextTick(() => appEvents.emit('OrderHomeExecuteFilterBarOffsetTop'))
  }
  watch(isSettled, () => report(isNewStyle.value ? styleEventIds.usesNew : styleEventIds.usesOld, String(Math.floor(new Date().setHours(0, 0, 0, 0) / 1000))))

  return { isNewStyle, switchStyle }
}
