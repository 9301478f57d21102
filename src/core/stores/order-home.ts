/*
 * Keeps the date range, filters, layout, tab and table columns of the orders screens, by platform
 * where they differ. Filter changes run through patchFilter, which merges a patch or goes back to
 * the defaults. The filter bar and card switches change the state at once and also send the choice
 * to the back end, from where loadOrderRankConfig reads it again. Registering with forgetWithUser
 * puts everything back to the defaults when the user changes.
 */
import type { DateRange } from '../dates'
import { defineStore } from 'pinia'
import { getOrderConfig, updateOrderConfig } from '../api/orders'
import { forgetWithUser } from '../user-bound'

/** Orders, goods, promotion positions (Taobao), accounts, shops, staff, groups (Douyin). */
export type OrderListTabId = 'dingdan' | 'shangpin' | 'tuiguangwei' | 'zhanghao' | 'dianpu' | 'yuangong' | 'xiaozu'

/**
 * A function rather than a constant, so that each reset gets fresh objects and arrays and no
 * earlier change leaks into the defaults.
 */
const defaults = () => ({
  homeFilterDateRange: { rangeType: '', startDate: '', endDate: '' } as DateRange,
  homeOrderFilterDY: { site_info_id: '', order_status: '', user_id: '', media_type: '', group_id: '' },
  homeOrderFilterTB: { adzone_id: '', alimama_id: '', order_status: '', user_id: '' },
  /** The screens put at most one value in each list. */
  homeOrderFilterKS: { account_ids: [] as string[], order_status: [] as string[], user_ids: [] as string[] },
  homeOrderFilterWXDHZS: { account_ids: [] as string[], order_status: [] as string[], commission_order_status: [] as string[], channel_type: '', user_id: '' },
  homeFilterBarExtarIsShow: false,
  /** Cards, or a table. */
  homeOrderListIsCard: true,
  homeOrderListTabId: 'dingdan' as OrderListTabId,
  /** By platform. */
  homeOrderListCardSortKey: { 1: 'order_sales', 8: 'a_sales', 9: 'a_sales', 10: 'order_sales' } as Record<number, string>,
  /** The table's columns, by platform. */
  orderTableShowFileds: { 1: [], 8: [], 9: [], 10: [] } as Record<number, string[]>,
})

type State = ReturnType<typeof defaults>
type Filter = 'homeOrderFilterDY' | 'homeOrderFilterTB' | 'homeOrderFilterKS' | 'homeOrderFilterWXDHZS' | 'homeOrderListCardSortKey'

/** A new record with the values that the patch names, so that whoever watches it sees one change; unknown names are left out. */
function patched<T extends object>(present: T, patch: Partial<T>): T {
  // A name given as undefined still passes and overwrites. For the key record with 1, 8, 9 and 10,
  // a patch of { 8: 'x', 5: 'y' } changes 8 and drops 5.
  const known = Object.entries(patch).filter(([name]) => name in present)
  return { ...structuredClone({ ...present }), ...Object.fromEntries(known) }
}

/** What the orders tab has chosen. */
export const useOrderZsStore = defineStore('OrderZs', {
  state: defaults,
  actions: {
    // Replaces the range as a whole: a part left out becomes empty instead of keeping its old
    // value, and a call without arguments clears all three.
    setHomeFilterDateRange({ rangeType = '', startDate = '', endDate = '' }: Partial<DateRange> = {}) {
      this.homeFilterDateRange = { rangeType, startDate, endDate }
    },
    /** Without a patch the filter starts anew. */
    patchFilter<Name extends Filter>(name: Name, patch?: Partial<State[Name]>) {
      // Only the named filter is reset or merged; the others keep their values.
      this.$patch((state) => {
        (state as State)[name] = patch ? patched((state as State)[name], patch) : defaults()[name]
      })
    },
    setHomeOrderFilterDY(patch?: Partial<State['homeOrderFilterDY']>) { this.patchFilter('homeOrderFilterDY', patch) },
    setHomeOrderFilterTB(patch?: Partial<State['homeOrderFilterTB']>) { this.patchFilter('homeOrderFilterTB', patch) },
    setHomeOrderFilterKS(patch?: Partial<State['homeOrderFilterKS']>) { this.patchFilter('homeOrderFilterKS', patch) },
    setHomeOrderFilterWXDHZS(patch?: Partial<State['homeOrderFilterWXDHZS']>) { this.patchFilter('homeOrderFilterWXDHZS', patch) },
    setHomeOrderListCardSortKey(patch?: Record<number, string>) { this.patchFilter('homeOrderListCardSortKey', patch) },
    setOrderTableShowFileds(patch: Record<number, string[]>) {
      this.orderTableShowFileds = patched(this.orderTableShowFileds, patch)
    },
    setHomeOrderListTabId(id: OrderListTabId) {
      this.homeOrderListTabId = id
    },
    setHomeFilterBarExtarIsShow(shown: boolean) {
      this.homeFilterBarExtarIsShow = shown
      // The state has already changed and nobody waits for this request. If it fails, the choice
      // holds on screen until the config is loaded again. '1' means shown, as loadOrderRankConfig
      // expects.
      updateOrderConfig({ is_show_filter: shown ? '1' : '2' }).catch(() => {})
    },
    setHomeOrderListIsCard(isCard: boolean) {
      this.homeOrderListIsCard = isCard
      updateOrderConfig({ data_show_style: isCard ? 'card' : 'list' }).catch(() => {})
    },
    /** What the user chose on whatever device. */
    async loadOrderRankConfig() {
      const { customer, common } = await getOrderConfig()
      const { ks, dy, tb, wx } = customer
      // A platform without saved fields gets an empty list, which replaces the columns held until
      // now.
      this.setOrderTableShowFileds({ 1: ks?.fields ?? [], 8: dy?.fields ?? [], 9: tb?.fields ?? [], 10: wx?.fields ?? [] })
      // Assigned directly, because the setters would send the values just received back to the
      // server.
      this.homeFilterBarExtarIsShow = common.is_show_filter === '1'
      this.homeOrderListIsCard = common.data_show_style === 'card'
    },
  },
})

// The store is looked up inside the callback, not while this module loads, when Pinia may not be
// active yet.
forgetWithUser(() => useOrderZsStore().$reset())
