import type { OnTask } from '@/core/requests/request'
import { computed } from 'vue'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

/** The report service's own ids of the platforms; other platforms have no reports. */
export const reportTypeByPlatform: Record<number, number | undefined> = {
  [PlatformId.WEIXIN]: 1,
  [PlatformId.DOUYIN]: 2,
  [PlatformId.KUAISHOU]: 3,
}

export const reportPlatformNames: Record<number, string | undefined> = {
  [PlatformId.WEIXIN]: '视频号',
  [PlatformId.DOUYIN]: '抖音',
  [PlatformId.KUAISHOU]: '快手',
}

/** Loads a report of the current order platform, and hides it as soon as the platform changes. */
export function usePlatformReport<Report>(ask: (type: number | undefined, onTask: OnTask) => Promise<Report>) {
  const global = useGlobalStore()
  const latest = useLatestAnswer((onTask) => {
    if (!global.isPlatformReady)
      return undefined
    const { platformId } = global
    return ask(reportTypeByPlatform[platformId], onTask).then(report => ({ platformId, report }))
  }, { on: [() => global.platformId, () => global.isPlatformReady], wait: 0 })
  const report = computed(() => latest.answer.value?.platformId === global.platformId ? latest.answer.value.report : undefined)
  return { latest, report }
}
