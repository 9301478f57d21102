import type { FilterField, OrderListTabId } from '../order-home-store'
import { useUserStore } from '@/trade/people/user'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'
import { useOrderZsStore } from '../order-home-store'
import { choose, chosenIn } from './choice'

const { KUAISHOU, DOUYIN, TAOBAO, WEIXIN } = PlatformId

interface Offer {
  platforms: number[]
  /** Only for users who see the data of others, too. */
  leadersOnly?: boolean
}

/** Whether the user may use it on the current platform. */
const isOffered = ({ platforms, leadersOnly }: Offer): boolean =>
  platforms.includes(useGlobalStore().platformId) && (!leadersOnly || [2, 3].includes(useUserStore().account_role))

// --- What the list below shows ----------------------------------------------------------------

const everywhere = [KUAISHOU, DOUYIN, TAOBAO, WEIXIN]
const tabs: (Offer & { id: OrderListTabId, name: string })[] = [
  { id: 'shangpin', name: '商品', platforms: everywhere },
  { id: 'tuiguangwei', name: '推广位', platforms: [TAOBAO] },
  { id: 'zhanghao', name: '账号', platforms: [KUAISHOU, DOUYIN, WEIXIN] },
  { id: 'dianpu', name: '店铺', platforms: everywhere },
  { id: 'yuangong', name: '员工', platforms: everywhere, leadersOnly: true },
  { id: 'xiaozu', name: '小组', platforms: [DOUYIN], leadersOnly: true },
]

export const visibleTabs = (): { id: OrderListTabId, name: string }[] => [{ id: 'dingdan', name: '订单' }, ...tabs.filter(isOffered)]

// --- What narrows it --------------------------------------------------------------------------

/** These filters open a sheet of their own. */
export type SheetFilterId = 'filter-account' | 'filter-adzone' | 'filter-staff' | 'filter-group'
/** These filters open a wheel. */
export type WheelFilterId = 'filter-order-status' | 'filter-media-type' | 'commission-status' | 'channel'
export type FilterId = SheetFilterId | WheelFilterId

interface Filter extends Offer {
  id: FilterId
  name: string
  tabs: OrderListTabId[]
  /** The fields that store the choice. The filter is active when one of them has a value. */
  fields: FilterField[]
}

const filters: Filter[] = [
  { id: 'filter-account', name: '账号', platforms: [KUAISHOU, DOUYIN, WEIXIN], tabs: ['dingdan', 'shangpin', 'zhanghao'], fields: ['account_ids', 'site_info_id'] },
  // A whole Taobao account may be chosen without any of its promotion positions.
  { id: 'filter-adzone', name: '推广位', platforms: [TAOBAO], tabs: ['dingdan', 'shangpin', 'tuiguangwei', 'dianpu'], fields: ['adzone_id', 'alimama_id'] },
  { id: 'filter-order-status', name: '订单状态', platforms: everywhere, tabs: ['dingdan'], fields: ['order_status'] },
  { id: 'filter-staff', name: '员工', platforms: everywhere, leadersOnly: true, tabs: ['dingdan', 'yuangong'], fields: ['user_ids', 'user_id'] },
  { id: 'filter-media-type', name: '出单来源', platforms: [DOUYIN], tabs: ['dingdan'], fields: ['media_type'] },
  { id: 'commission-status', name: '佣金状态', platforms: [WEIXIN], tabs: ['dingdan'], fields: ['commission_order_status'] },
  { id: 'channel', name: '渠道', platforms: [WEIXIN], tabs: ['dingdan'], fields: ['channel_type'] },
  { id: 'filter-group', name: '小组', platforms: [DOUYIN], leadersOnly: true, tabs: ['xiaozu'], fields: ['group_id'] },
]

export function visibleFilters(tab: OrderListTabId): (Filter & { active: boolean })[] {
  const { platformId } = useGlobalStore()
  return filters.filter(filter => isOffered(filter) && filter.tabs.includes(tab))
    .map(filter => ({ ...filter, active: filter.fields.some(field => chosenIn(platformId, field) !== '') }))
}

/** Clears filters that the user no longer sees and so couldn't clear. */
export function dropUnoffered(): void {
  const { platformId } = useGlobalStore()
  const store = useOrderZsStore()
  if (!visibleTabs().some(({ id }) => id === store.homeOrderListTabId))
    store.setHomeOrderListTabId('dingdan')
  const lost = filters.filter(filter => !isOffered(filter)).flatMap(({ fields }) => fields).filter(field => chosenIn(platformId, field) !== '')
  if (lost.length)
    choose(platformId, Object.fromEntries(lost.map(field => [field, ''])))
}
