import type { DateRange } from '@/core/figures/dates'
import { defineStore } from 'pinia'
import { toRaw } from 'vue'
import { emptyWithUser } from '@/core/login/user-bound'
import { useLastWord } from '@/core/requests/last-word'
import { getOrderConfig, updateOrderConfig } from '@/trade/orders/orders'

/** Orders, goods, promotion positions (Taobao), accounts, shops, staff, groups (Douyin). */
export type OrderListTabId = 'dingdan' | 'shangpin' | 'tuiguangwei' | 'zhanghao' | 'dianpu' | 'yuangong' | 'xiaozu'

/** An id or a code, as the back end gave it. */
type Chosen = string | number
const none = '' as Chosen

const defaults = () => ({
  homeFilterDateRange: { rangeType: '', startDate: '', endDate: '' } as DateRange,
  homeOrderFilterDY: { site_info_id: none, order_status: none, user_id: none, media_type: none, group_id: none },
  homeOrderFilterTB: { adzone_id: none, alimama_id: none, order_status: none, user_id: none },
  /** The screens put at most one value in each list. */
  homeOrderFilterKS: { account_ids: [] as Chosen[], order_status: [] as Chosen[], user_ids: [] as Chosen[] },
  homeOrderFilterWXDHZS: { account_ids: [] as Chosen[], order_status: [] as Chosen[], commission_order_status: [] as Chosen[], channel_type: none, user_id: none },
  homeFilterBarExtarIsShow: false,
  /** Cards, or a table. */
  homeOrderListIsCard: true,
  homeOrderListTabId: 'dingdan' as OrderListTabId,
  /** By platform. */
  homeOrderListCardSortKey: { 1: 'order_sales', 8: 'a_sales', 9: 'a_sales', 10: 'order_sales' } as Record<number, string>,
  /** The table's columns, by platform. */
  orderTableShowFileds: { 1: [], 8: [], 9: [], 10: [] } as Record<number, string[]>,
  /** The choices that were saved on any device are loaded. */
  isConfigKnown: false,
})

type State = ReturnType<typeof defaults>
/** The fields of all platforms' filters; each platform has only some of them. */
export type FilterField = keyof (State['homeOrderFilterDY'] & State['homeOrderFilterTB'] & State['homeOrderFilterKS'] & State['homeOrderFilterWXDHZS'])
type Filter = 'homeOrderFilterDY' | 'homeOrderFilterTB' | 'homeOrderFilterKS' | 'homeOrderFilterWXDHZS' | 'homeOrderListCardSortKey'

/** A new record with the values that the patch names, so that watchers see a single change; unknown names are left out. */
function patched<T extends object>(present: T, patch: Partial<T>): T {
  const known = Object.entries(patch).filter(([name]) => name in present)
  return { ...toRaw(present), ...Object.fromEntries(known) }
}

const filterBar = useLastWord()
const rowStyle = useLastWord()
/** Calls at the same time share one request. */
let loading: Promise<void> | undefined

/** The user's choices on the orders tab. */
export const useOrderZsStore = defineStore('OrderZs', {
  state: defaults,
  actions: {
    setHomeFilterDateRange({ rangeType = '', startDate = '', endDate = '' }: Partial<DateRange> = {}) {
      this.homeFilterDateRange = { rangeType, startDate, endDate }
    },
    /** Without a patch the filter is reset. */
    patchFilter<Name extends Filter>(name: Name, patch?: Partial<State[Name]>) {
      this.$patch((state) => {
        (state as State)[name] = patch ? patched((state as State)[name], patch) : defaults()[name]
      })
    },
    setOrderTableShowFileds(patch: Record<number, string[]>) {
      this.orderTableShowFileds = patched(this.orderTableShowFileds, patch)
    },
    setHomeOrderListTabId(id: OrderListTabId) {
      this.homeOrderListTabId = id
    },
    setHomeFilterBarExtarIsShow(shown: boolean) {
      filterBar.spoken()
      this.homeFilterBarExtarIsShow = shown
      updateOrderConfig({ is_show_filter: shown ? '1' : '2' }).catch(() => {})
    },
    setHomeOrderListIsCard(isCard: boolean) {
      rowStyle.spoken()
      this.homeOrderListIsCard = isCard
      updateOrderConfig({ data_show_style: isCard ? 'card' : 'list' }).catch(() => {})
    },
    /** Loads the choices of all devices. What the user has chosen meanwhile stays. */
    loadOrderRankConfig(): Promise<void> {
      return loading ??= this.takeOrderConfig().finally(() => { loading = undefined })
    },
    async takeOrderConfig() {
      const before = this.orderTableShowFileds
      const isFilterBarFree = filterBar.listen()
      const isRowStyleFree = rowStyle.listen()
      const { customer: { ks, dy, tb, wx }, common } = await getOrderConfig()
      const saved: Record<number, string[]> = { 1: ks?.fields ?? [], 8: dy?.fields ?? [], 9: tb?.fields ?? [], 10: wx?.fields ?? [] }
      const isFree = (platform: string) => toRaw(this.orderTableShowFileds[Number(platform)]) === toRaw(before[Number(platform)])
      this.setOrderTableShowFileds(Object.fromEntries(Object.entries(saved).filter(([platform]) => isFree(platform))))
      if (isFilterBarFree())
        this.homeFilterBarExtarIsShow = common.is_show_filter === '1'
      if (isRowStyleFree())
        this.homeOrderListIsCard = common.data_show_style === 'card'
      this.isConfigKnown = true
    },
  },
})

emptyWithUser(useOrderZsStore)
