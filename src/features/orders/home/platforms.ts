import { PlatformId } from '@/trade/platforms/platforms'

/** The operator's ids of ad slots and services on the orders tab; 0: none. */
const places = {
  [PlatformId.KUAISHOU]: { adModal: 21, banner: 23, adImage: 22, service: 420 },
  [PlatformId.DOUYIN]: { adModal: 2, banner: 20, adImage: 1, service: 419 },
  [PlatformId.TAOBAO]: { adModal: 0, banner: 0, adImage: 0, service: 431 },
  [PlatformId.WEIXIN]: { adModal: 24, banner: 26, adImage: 25, service: 421 },
}
export const placesOf = (platformId: number): typeof places[keyof typeof places] =>
  places[platformId as keyof typeof places] ?? { adModal: 0, banner: 0, adImage: 0, service: 0 }
