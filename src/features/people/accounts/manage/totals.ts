/*
 * Maps each platform to a function that asks its service for the number of accounts. The record's
 * type demands an entry for every PlatformId, so a new platform doesn't compile without one.
 */
import { number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'

/**
 * Nothing is requested until the returned function is called. For Douyin it then asks
 * /api/douyin_account/v1/account/all_total.
 */
const total = (service: string, path = 'all_total') => async () =>
  (await requestV3({ url: `/api/${service}/${path}`, read: record({ total: number }) })).total

/** How many accounts the user has on a platform. */
export const accountTotals: Record<PlatformId, () => Promise<number>> = {
  [PlatformId.DOUYIN]: total('douyin_account/v1/account'),
  [PlatformId.KUAISHOU]: total('kuaishou_account/v1/account'),
  // Taobao's number is part of a summary and is called total_num, so total() can't read it.
  [PlatformId.TAOBAO]: async () => (await requestV3({
    url: '/api/taobao_talent_saas/v1/account/exception_summary',
    read: record({ total_num: number }),
  })).total_num,
  [PlatformId.WEIXIN]: total('weixin_talent_saas/v1/account'),
  [PlatformId.XIAOHONGSHU]: total('xiaohongshu_talent_saas/v1/account', 'get_total'),
  [PlatformId.BILIBILI]: total('bilibili_talent_saas/v1/account', 'get_total'),
  [PlatformId.WEIXINSHIPINHAO]: total('weixin_talent_saas/v1/weixin_channels_account', 'get_total'),
}
