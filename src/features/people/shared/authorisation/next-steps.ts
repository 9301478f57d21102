/*
 * Builds the entries that lead on from a finished authorisation, each with its texts, its target
 * and what has to be set before going there. `prepare` only writes state and `open` only
 * navigates, so a caller can run the first without the second.
 */
import type { NextStep } from './platform'
import type { PlatformId } from '@/trade/platforms/platforms'
import { appEvents } from '@/core/events'
import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { push, switchTab } from '@/runtime/navigation'
import { useGlobalStore } from '@/trade/platforms/global'

const ORDERS_PATH = '/subpackages/packageForAsyncForDIZE/order-overview/index'

export const accountData = (id: PlatformId): NextStep => ({
  event: 'orderOverview',
  title: '查看账号数据',
  lines: ['了解账号数据表现', '掌握经营情况'],
  path: ORDERS_PATH,
  prepare: () => useGlobalStore().setPlatformIdLocal(id),
  open: () => push(ORDERS_PATH),
})

export const hotRank = (path: string): NextStep => ({
  event: 'hotRank',
  title: '获取爆品排行',
  lines: ['发现热门爆款商品', '把握带货机会'],
  path,
  open: () => push(path),
})

export const goodsSelection = (id: PlatformId, key: string): NextStep => ({
  event: 'selectionPlaza',
  title: '立即选品带货',
  lines: ['挑选优质商品带货', '快速开启收益'],
  path: GOODS_TAB_PATH,
  prepare() {
    storage.set('zevo-home-showTab', key)
    useGlobalStore().setPlatformIdLocal(id)
  },
  async open() {
    // The event follows only a successful switch. After a failed one, nothing is announced.
    if ((await switchTab(GOODS_TAB_PATH)).ok)
      appEvents.emit('homeShowTab', key)
  },
})
