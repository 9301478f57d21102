import { inTime } from '@/core/figures/timing'
import { guarded } from '@/core/requests/guarded'
import { openSettings } from '@/phone/device'
import { send } from '@/phone/http'
import { getLocation, LocationFailure } from '@/phone/location'
import { showModal, showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { onShow } from '@/runtime/page'
import { fetchCityName } from '@/trade/people/locations'
import { useUserStore } from '@/trade/people/user'
import { defaultCityName, geocoderKey, geocoderUrl } from '../settings'
import { NOT_LOCATED, useWaimaiLocationStore } from './location-store'

/** By the code of the failure. */
const reasons: Partial<Record<number, string>> = { 1: '用户拒绝授权位置信息', 2: '位置服务不可用', 3: '定位超时，请重试', 4: '位置服务未开启' }
const TOO_LATE = 3

/** The city of a position; empty when it is unknown. */
async function cityOf({ latitude, longitude }: { latitude: number, longitude: number }): Promise<string> {
  const query = { postStr: `{'lon':${longitude},'lat':${latitude},'ver':1}`, type: 'geocode', tk: geocoderKey }
  // The geocoder belongs to another company: `send` gives it no token or other user data.
  const answer = await send({ url: geocoderUrl, query, timeout: 8000 }).response.catch(() => undefined)
  const { status, result } = (answer?.data || {}) as { status?: string, result?: { addressComponent?: { city?: string } } }
  return status === '0' ? result?.addressComponent?.city ?? '' : ''
}

/** Finds the user's city: by the phone's position, else by their profile, else the usual one. */
export function useLocating() {
  const store = useWaimaiLocationStore()

  /** Never replaces a city that the user has chosen, or that was found meanwhile. */
  async function useFallback() {
    const before = store.currentCity.name
    const city = (await inTime(useUserStore().whoIsHere()))?.city
    const name = city ? await fetchCityName(city).catch(() => '') : ''
    const found = await store.cityNamed(name || defaultCityName)
    if (!store.choices && store.currentCity.name === before)
      store.currentCity = found
  }

  let isInSettings = false
  const locate = guarded(async () => {
    const { choices } = store
    const isHere = stayingOn()
    store.currentLocationCity = { ...NOT_LOCATED, name: '正在定位...' }
    try {
      const name = await cityOf(await getLocation())
      store.currentLocationCity = name ? await store.cityNamed(name) : NOT_LOCATED
      if (!name)
        await useFallback()
      else if (choices === store.choices)
        store.currentCity = store.currentLocationCity
    }
    catch (failure) {
      const code = failure instanceof LocationFailure ? failure.code : 0
      const reason = reasons[code] ?? '获取位置失败'
      store.currentLocationCity = { ...NOT_LOCATED, name: reason }
      // Starts at once: from the settings, the user may come back without a position.
      const fallback = useFallback()
      const canBeAllowed = code !== TOO_LATE && !!reasons[code]
      if (isHere() && !canBeAllowed) {
        showToast(reason)
      }
      else if (isHere() && await showModal({ content: '检测到您未打开地理位置授权，是否前往开启', confirmText: '去开启' }) === 'confirm') {
        isInSettings = true
        await openSettings().catch(() => {})
      }
      await fallback
    }
  })
  onShow(() => {
    // The user may have allowed the position in the settings.
    if (isInSettings)
      void locate()
    isInSettings = false
  })

  return { locate, useFallback }
}
