/*
 * Holds the user's choices for the campaigns and loads the matching list page by page. A change of
 * a choice replaces a value in the shared state, which reloads the list, and each request reads
 * the state anew. Nothing is loaded before `initialize` or `reload`. The categories come from a
 * separate request, whose failure leaves the list usable.
 */
import type { Read } from '@/core/requests/answer'
import type { Category } from '@/trade/goods/selection'
import { shallowReactive } from 'vue'
import { priceYuan } from '@/core/figures/money'
import { LoginTokenStore } from '@/core/login/login-token'
import { fields, flag, listOf, number, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { presentFields } from '@/trade/goods/goods-record'
import { getCategoryTree, selectionGoods } from '@/trade/goods/selection'
import { usePagedList } from '@/ui/lists/paged-list'
import { retryWithList } from '@/ui/loading/network-return'

/** Campaigns reward sellers who pay for advertising their videos. These are the kinds of video. */
export const contentTypes = [
  { value: 'original', label: '原创' },
  { value: 'img', label: '图文' },
  { value: 'ai', label: 'AI' },
  { value: 'mix', label: '混剪' },
]
/**
 * Each value is itself the name of a request field, which `listCampaigns` sends as 1; at most one
 * is chosen.
 */
export const bidTypes = [
  { value: 'is_standard_bid', label: '拍立投' },
  { value: 'is_standard_order_bid', label: '出单投' },
  { value: 'is_low_bid', label: '降佣投' },
]
export const campaignSorts = [
  { value: 'start_time', label: '最新上架' },
  { value: 'max_campaign_price', label: '奖励最高' },
  { value: 'order_num_7d', label: '近7日销量' },
  { value: 'order_num_1d', label: '昨日销量' },
  { value: 'order_num_30d', label: '近30日销量' },
]

const campaign = record({
  id: text,
  /** How to take part. */
  in_type: text,
  /** Cents. */
  min_campaign_price: number,
  max_campaign_price: number,
  /** "0" when the campaign has no end. */
  end_time: text,
  finish_end_days: number,
})
/** Some fields of the goods are in the campaign itself, some in its `product`. */
function campaignRow(value: unknown) {
  const all = fields(value)
  const product = presentFields(all.product)
  // Values of the product win over the campaign's, but the id stays the campaign's. A product
  // without a rate thus shows the campaign's 2300 as 23%.
  return { ...campaign(all), goods: selectionGoods({ ...all, ...product, id: all.id, commission_amount: product.cos_fee }) }
}
export type CampaignRow = Read<typeof campaignRow>

interface CampaignChoice { categoryId: string, contentTypes: string[], bidType: string, sortBy: string }

/**
 * Unset choices are left out instead of being sent empty. Types become numbered fields: original
 * and mix give `content_types[0]` and `content_types[1]`.
 */
const listCampaigns = (page: number, { categoryId, contentTypes: wanted, bidType, sortBy }: CampaignChoice) => requestV2({
  url: '/zevo/v1/campaign/list',
  payload: {
    status: 10,
    sort_by: sortBy,
    ...categoryId && { category_id: categoryId },
    ...Object.fromEntries(wanted.map((type, index) => [`content_types[${index}]`, type])),
    ...bidType && { [bidType]: 1 },
    page,
    paginate: 10,
    page_method: 1,
    ...!LoginTokenStore.getLoginStatus() && { isTokenNotRequired: true },
  },
  read: record({ list: listOf(campaignRow), has_more: flag }),
})

export function rewardText({ min_campaign_price: least, max_campaign_price: most }: Pick<CampaignRow, 'min_campaign_price' | 'max_campaign_price'>): string {
  if (!least && !most)
    return '--'
  // 1000 to 5000 cents become 10元起. Equal bounds, or a single one, are shown as one exact amount.
  return least && least < most ? `${priceYuan(least)}元起` : `${priceYuan(most || least)}元`
}

export const remainingText = ({ end_time, finish_end_days }: Pick<CampaignRow, 'end_time' | 'finish_end_days'>): string =>
  Number(end_time) ? `距结束还有 ${finish_end_days} 天` : '长期有效'

/** The campaigns with the user's filters. */
export function createTrafficCampaignController() {
  // Only the fields themselves are reactive, so the arrays must be replaced: a `push` into
  // `contentTypes` wouldn't reload the list.
  const state = shallowReactive<CampaignChoice & { categories: Category[] }>({
    categories: [],
    categoryId: '',
    contentTypes: [],
    bidType: '',
    sortBy: campaignSorts[0]!.value,
  })
  const list = usePagedList<CampaignRow>(page => listCampaigns(page, state), {
    immediate: false,
    reloadOn: [() => state.categoryId, () => state.contentTypes, () => state.bidType, () => state.sortBy],
  })
  async function loadCategories() {
    const tree = await getCategoryTree({ level: 2 }, { ignoreDefaultErrorToast: true }).catch(() => undefined)
    // After a failure the array is empty, which `reload` takes as the sign to try again.
    state.categories = tree?.list ?? []
  }
  retryWithList(list, () => !state.categories.length, loadCategories)
  /** Also loads the categories if they are missing. */
  const reload = () => Promise.all([state.categories.length || list.failed.value || loadCategories(), list.reload()])
  // Set at the first call, even if that load fails; later calls of `initialize` do nothing, and
  // `reload` is the way to load again.
  let isInitialized = false

  return {
    state,
    list,
    reload,
    initialize() {
      if (!isInitialized)
        void reload()
      isInitialized = true
    },
    /** Keeps the chosen types in the order of the options. */
    toggleContentType(type: string) {
      const isOn = state.contentTypes.includes(type)
      // The callback reads the old choice while the new one is built. With mix chosen, toggling
      // original gives original, mix.
      state.contentTypes = contentTypes.map(({ value }) => value).filter(value => value === type ? !isOn : state.contentTypes.includes(value))
    },
    toggleBidType(type: string) {
      state.bidType = state.bidType === type ? '' : type
    },
  }
}
