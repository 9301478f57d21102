import type { Category, RankFilterOption, SelectionGoods } from '@/trade/goods/selection'
import { reactive } from 'vue'
import { inTime } from '@/core/figures/timing'
import { useLastWord } from '@/core/requests/last-word'
import { showToast } from '@/runtime/feedback'
import { frontPage, push } from '@/runtime/navigation'
import { appendListTypeParam, GoodsListType } from '@/trade/analytics/goods'
import { getCategoryTree, getHotRankFilterOptions, getHotRankList } from '@/trade/goods/selection'
import { useUserStore } from '@/trade/people/user'
import { useChoice } from '@/ui/choices/choice'
import { usePagedList } from '@/ui/lists/paged-list'
import { retryWithList } from '@/ui/loading/network-return'

/** The boards of the hottest goods. */
export const rankTypes = [
  { type: 1, title: '热销爆品榜' },
  { type: 2, title: '新品飙升榜' },
  { type: 3, title: '达人推广榜' },
] as const
type RankType = (typeof rankTypes)[number]['type']

/** This board counts talents; the others count orders. */
export const TALENT_BOARD = 3

/** The periods of a board; the first one is the default. */
export function rankPeriods(type: number): { key: string, name: string }[] {
  const counted = type === TALENT_BOARD ? 'kol_num' : 'order_num'
  return [
    { key: `${counted}_1d`, name: '昨日榜' },
    { key: `${counted}_7d`, name: '7日榜' },
    { key: `${counted}_30d`, name: '30日榜' },
    ...type === 1 ? [{ key: 'sales', name: '总销榜' }] : [],
  ]
}

/** The limit for a board's goods, and for the goods that can be selected. */
const MOST = 100
const PAGE_SIZE = 10

const orderKeyOf = (type: RankType): string => rankPeriods(type)[0]!.key

const companyCategory = async () => (await inTime(useUserStore().whoIsHere()))?.company_category_top3[0]

/** The open board, its filters and the selected goods. */
export function useHomeProductRank() {
  const state = reactive({
    activeType: 1 as RankType,
    orderKey: orderKeyOf(1),
    categories: [] as Category[],
    catId: '',
    firstCid: '',
    price: [] as unknown[],
    commissionRate: '' as unknown,
    priceOptions: [] as RankFilterOption[],
    commissionRateOptions: [] as RankFilterOption[],
    /** The filters' options could not be loaded. */
    filterError: false,
  })
  /** The category that the company sells most; every board opens with it. */
  let ownCategoryId = ''
  let initialized = false

  const list = usePagedList<SelectionGoods>((page) => {
    const category = state.categories.find(({ id }) => id === state.catId)
    return getHotRankList({
      page,
      paginate: PAGE_SIZE,
      type: state.activeType,
      order_key: state.orderKey,
      order_value: 'desc',
      cat_id: category?.givenId ?? '',
      first_cid: category?.child.find(({ id }) => id === state.firstCid)?.givenId ?? '',
      cus_filter: { price: state.price, commission_rate: state.commissionRate },
      order_num_format_short: 1,
    })
  }, { immediate: false, isEnd: ({ has_more }, rows) => !has_more || rows >= MOST })

  /** The goods to add together. */
  const choice = useChoice({
    rows: () => list.rows.value,
    keyOf: ({ activity_goods_id }) => activity_goods_id,
    most: MOST,
    onLimit: () => showToast(`最多选择${MOST}件商品`),
  })
  list.keepRows(choice.has)

  const word = useLastWord()
  /** Loads the list with other filters; the old rows and the selection are dropped. */
  function ask(change: Partial<typeof state>) {
    Object.assign(state, change)
    return list.restart()
  }

  const ownCategory = () => state.categories.find(({ id }) => id === ownCategoryId)?.id ?? ''

  async function loadFilterOptions() {
    const options = await getHotRankFilterOptions().catch(() => undefined)
    state.filterError = !options
    state.priceOptions = options?.price ?? []
    state.commissionRateOptions = options?.commission_rate ?? []
  }

  async function loadCategories() {
    const [tree, own] = await Promise.all([getCategoryTree({ level: 2 }).catch(() => undefined), companyCategory()])
    state.categories = tree?.list ?? []
    ownCategoryId = String(own?.category_id ?? '')
  }
  retryWithList(list, () => !state.categories.length, loadCategories)

  async function changeRankType(type: RankType) {
    const beginning = { activeType: type, orderKey: orderKeyOf(type) }
    if (initialized)
      return ask({ ...beginning, catId: ownCategory(), firstCid: '' })
    initialized = true
    Object.assign(state, beginning)
    void loadFilterOptions()
    const isLast = word.listen()
    const page = frontPage()
    const timesCovered = page?.timesCovered
    await loadCategories()
    // The user may have chosen a category meanwhile, or a period: its rows stay if there is no category to add, or if the
    // user is already reading them or has ticked some.
    const isAsked = list.loading.value || list.answered.value
    const isRead = list.pages.length > 1 || page?.timesCovered !== timesCovered || choice.chosen.value.length > 0
    if (isLast() && (!isAsked || (ownCategory() && !isRead)))
      await ask({ catId: ownCategory() })
  }

  return {
    state,
    list,
    choice,
    loadFilterOptions,
    /** Also loads the categories if they are missing. */
    reload: () => Promise.all([state.categories.length || list.failed.value || loadCategories(), list.reload()]),
    /** The first call also loads the categories and filters that all boards share. */
    changeRankType,
    changeCategory(category?: Category, sub?: Category) {
      word.spoken()
      return ask({ catId: category?.id ?? '', firstCid: sub?.id ?? '' })
    },
    changeFilters: ({ orderKey, price, commissionRate }: { orderKey?: string, price?: unknown[], commissionRate?: unknown }) => ask({
      orderKey: orderKey || state.orderKey,
      price: price ?? state.price,
      commissionRate: commissionRate ?? state.commissionRate,
    }),

    openGoodsDetail({ activity_goods_id }: SelectionGoods, { openPromotionTrend = false } = {}) {
      const address = `/subpackages/packageForRank/selection-detail/main?activity_goods_id=${activity_goods_id}${openPromotionTrend ? '&promotion_trend=1' : ''}`
      return push(appendListTypeParam(address, GoodsListType.rank))
    },
  }
}
