/*
 * Looks up, by platform id, the requests behind the detail cards and the ids of the ads and
 * service shown there.
 */
import type { DetailPlatform } from './platform'
import { PlatformId } from '@/trade/platforms/platforms'
import { douyin } from './douyin'
import { kuaishou } from './kuaishou'
import { taobao } from './taobao'
import { weixin } from './weixin'

/**
 * An id without an entry gives undefined, which callers must handle.
 */
export const platforms: Partial<Record<number, DetailPlatform>> = {
  [PlatformId.KUAISHOU]: kuaishou,
  [PlatformId.DOUYIN]: douyin,
  [PlatformId.TAOBAO]: taobao,
  [PlatformId.WEIXIN]: weixin,
}

interface Places {
  banner: number
  service: number
}

/** The operator's ads and service beside a product; 0: none. */
const places: Partial<Record<number, Places>> = {
  [PlatformId.KUAISHOU]: { banner: 28, service: 423 },
  [PlatformId.DOUYIN]: { banner: 27, service: 422 },
  [PlatformId.TAOBAO]: { banner: 0, service: 432 },
  [PlatformId.WEIXIN]: { banner: 29, service: 424 },
}
/**
 * Unlisted platforms get 0 for both, so the result is never undefined.
 */
export const placesOf = (platformId: number): Places => places[platformId] ?? { banner: 0, service: 0 }
