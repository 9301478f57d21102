import type { CompanyIpAuthor } from './api'
import { shallowRef } from 'vue'
import { storage } from '@/phone/storage'
import { listCompanyIpAuthors } from './api'

const CHOSEN_KEY = 'packageForLiveSlice-my-workbenches-SelectDyModal-checkedId'
const keptId = () => String(storage.get(CHOSEN_KEY) ?? '')

/** The streamers whose live streams the company may cut, and the chosen one, which all pages share. */
export function useCompanyIp(preferredId = '') {
  const ips = shallowRef<CompanyIpAuthor[]>([])
  const chosen = shallowRef<CompanyIpAuthor>()
  /** The first load has ended, even with a failure; false again while a failed load is repeated. */
  const isReady = shallowRef(false)
  const failed = shallowRef(false)

  function choose(ip: CompanyIpAuthor) {
    chosen.value = ip
    storage.set(CHOSEN_KEY, ip.author_id)
  }

  async function load() {
    if (failed.value && !chosen.value)
      isReady.value = false
    try {
      ips.value = (await listCompanyIpAuthors()).list
      failed.value = false
    }
    catch {
      failed.value = true
    }
    const wanted = chosen.value ? keptId() : preferredId || keptId()
    const found = ips.value.find(({ author_id }) => author_id === wanted) ?? ips.value[0]
    chosen.value = found
    if (found && preferredId)
      storage.set(CHOSEN_KEY, found.author_id)
    isReady.value = true
  }

  return {
    ips,
    chosen,
    isReady,
    failed,
    load,
    choose,
    /** The user has chosen another streamer on another page. */
    isOutdated: () => isReady.value && !!keptId() && keptId() !== chosen.value?.author_id,
  }
}
