import type { InjectionKey } from 'vue'
import type { ProductFilter } from './filters'
import type { ShowcaseView } from './view'
import type { ShowcaseTaskOperation } from '@/features/showcases/shared/tasks/showcase-task-store'
import type { Query } from '@/runtime/types'
import { computed, inject, onScopeDispose, provide, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { inTime } from '@/core/figures/timing'
import { LoginTokenStore } from '@/core/login/login-token'
import { useShowcaseTaskStore } from '@/features/showcases/shared/tasks/showcase-task-store'
import { useShopwindowStore } from '@/trade/showcases/shopwindow'
import { getStoreTotal } from '@/trade/showcases/showcase'
import { useShowcaseAccounts } from './accounts/showcase-accounts'
import { everyProduct, linkedOrderStatus, productFields } from './filters'
import { linkedView, riskFields, ShowcaseTab, totalTypeOf } from './view'

/** The back end needs a moment before its lists include a task's changes. */
const SETTLING = 900
/** ms after which failed counts are loaded once more, because there is no button to retry them. */
const SECOND_TRY = 3000

/** The shared state of the page with the Douyin showcases: accounts, view, filters and counts. */
function createShowcase() {
  const onlyAccount = shallowRef('')
  const accounts = useShowcaseAccounts(() => onlyAccount.value ? [onlyAccount.value] : [])

  /** Undefined until the user or a link has chosen, or the counts say whether products can be upgraded. */
  const chosenView = shallowRef<ShowcaseView>()
  const view = computed(() => chosenView.value ?? { tab: ShowcaseTab.ALL, risk: '' as const })
  const filter = shallowRef(everyProduct)
  const query = shallowRef('')
  /** The reason to filter idle products by; 0 for any. */
  const idleReason = shallowRef(0)

  const isNarrowed = computed(() => !!query.value.trim() || Object.values(filter.value).some(Boolean))
  /** With the idle products the search and the filters are hidden, so they don't limit the counts there. */
  const isLimited = computed(() => isNarrowed.value && view.value.tab !== ShowcaseTab.IDLE)
  /** The filters that all views share. */
  const products = computed(() => ({
    author_id: accounts.chosen.value.map(({ authorId }) => authorId),
    query: isLimited.value ? query.value.trim() : '',
    ...productFields(isLimited.value ? filter.value : everyProduct),
  }))
  /** The parameters of every list and count. */
  const scope = computed(() => ({ ...products.value, ...riskFields(view.value) }))

  // --- Counts ---------------------------------------------------------------------------------

  const counts = shallowRef<{ of: object, byType: Record<number, number> }>()
  /** Counts by the back end's types; undefined until those of the present filters are loaded. */
  const totals = computed(() => counts.value?.of === products.value ? counts.value.byType : undefined)
  /** The latest request failed: an upgrade or a removal may have changed the counts. */
  const isDoubtful = shallowRef(false)
  let question = 0
  /** The counts that chose the first view are also valid for it, so they aren't loaded again. */
  let isCounted = false

  function take(of: object, answer: Awaited<ReturnType<typeof getStoreTotal>> | undefined) {
    isDoubtful.value = !answer
    if (answer)
      counts.value = { of, byType: Object.fromEntries(answer.total.map(({ type, count }) => [type, count])) }
  }

  async function loadTotals({ isSecond = false } = {}): Promise<void> {
    if (accounts.state.value !== 'ready')
      return
    const mine = ++question
    const of = products.value
    const counted = scope.value.author_id.length ? getStoreTotal(scope.value).catch(() => undefined) : Promise.resolve({ total: [] })
    // The products don't wait for slow counts.
    const answer = chosenView.value ? await counted : await inTime(counted)
    if (mine !== question)
      return
    take(of, answer)
    const tryAgain = () => {
      if (!isSecond)
        setTimeout(() => mine === question && void loadTotals({ isSecond: true }), SECOND_TRY)
    }
    if (chosenView.value)
      return answer ? undefined : tryAgain()
    const choose = () => {
      isCounted = true
      chosenView.value = { tab: totals.value?.[2] ? ShowcaseTab.UPGRADEABLE : ShowcaseTab.ALL, risk: '' }
    }
    choose()
    if (answer)
      return
    let isTouched = false
    window.addEventListener('pointerdown', () => { isTouched = true }, { once: true, capture: true })
    const late = await counted
    if (mine !== question)
      return
    take(of, late)
    if (!late)
      tryAgain()
    // The view isn't changed any more once the user has touched the page.
    if (!isTouched && totals.value?.[2])
      choose()
  }
  watch([scope, accounts.state], () => {
    if (!isCounted)
      void loadTotals()
    isCounted = false
  })
  onAppEvent('userBack', () => void ((!totals.value || isDoubtful.value) && loadTotals()))
  onScopeDispose(() => question++)

  // --- Reloading ------------------------------------------------------------------------------

  /** Once on each visit of the page, the back end synchronises the showcases. */
  let owesLook = true

  const refreshers = new Set<() => unknown>()
  let soon: ReturnType<typeof setTimeout> | undefined
  let isGone = false
  onScopeDispose(() => {
    isGone = true
    clearTimeout(soon)
  })

  async function refresh(): Promise<void> {
    await Promise.allSettled([loadTotals(), ...[...refreshers].map(refresher => refresher())])
  }

  /** Called when a task has ended or may have ended. */
  function refreshSoon() {
    clearTimeout(soon)
    if (!isGone)
      soon = setTimeout(refresh, SETTLING)
  }

  return {
    accounts,
    /** An account is being authorised, for the first time or again. */
    isAuthorising: shallowRef(false),
    view,
    isSettled: computed(() => !!chosenView.value && accounts.state.value === 'ready'),
    filter,
    query,
    idleReason,
    scope,
    /** Whether a search word or a product filter is active. */
    isNarrowed,
    /** Whether the list shows exactly the products that could earn more, without a filter. */
    isAllUpgradeable: computed(() => view.value.tab === ShowcaseTab.UPGRADEABLE && !view.value.risk && !isNarrowed.value),
    totals,
    /** The count of the present view; NaN while unknown. */
    total: computed(() => totals.value && !isDoubtful.value ? totals.value[totalTypeOf(view.value)] ?? 0 : Number.NaN),

    show(wanted: ShowcaseView) {
      chosenView.value = wanted
    },
    setFilter(change: Partial<ProductFilter>) {
      filter.value = { ...filter.value, ...change }
    },

    /** Applies the parameters of a link to this page. */
    async apply(options: Query): Promise<void> {
      onlyAccount.value = options.select_all_authorized === '1' ? '' : options.site_info_id ?? ''
      const orderStatus = linkedOrderStatus(options)
      if (orderStatus)
        filter.value = { ...filter.value, orderStatus }
      const linked = linkedView(options)
      // If the page shows this view already, its list stays as it is, with the ticks.
      if (linked && !(linked.tab === chosenView.value?.tab && linked.risk === chosenView.value.risk))
        chosenView.value = linked
      if (LoginTokenStore.getLoginStatus())
        useShopwindowStore().getHasHighData(false).catch(() => {})
      if (accounts.state.value !== 'ready' || options.site_info_id || options.select_all_authorized)
        await accounts.load({ afresh: true })
    },

    beginVisit() {
      owesLook = true
    },
    takeLook(): boolean {
      const isOwed = owesLook
      owesLook = false
      return isOwed
    },

    loadTotals,
    refresh,
    /** Resolves when the task is done, or when the task drawer has taken it over. */
    async follow(taskId: string, { operation, done = () => {} }: { operation?: ShowcaseTaskOperation, done?: () => void } = {}): Promise<void> {
      if (!taskId)
        throw new Error('no task')
      const successCb = () => {
        done()
        refreshSoon()
      }
      await useShowcaseTaskStore().createTask({ taskId, operation, successCb })
    },
    /** `refresh` then also calls `refresher`, as long as the calling component lives. */
    whenRefreshed(refresher: () => unknown) {
      refreshers.add(refresher)
      onScopeDispose(() => refreshers.delete(refresher))
    },
  }
}

const showcaseKey: InjectionKey<ReturnType<typeof createShowcase>> = Symbol('showcase')

export function provideShowcase() {
  const showcase = createShowcase()
  provide(showcaseKey, showcase)
  return showcase
}

export function useShowcase() {
  const showcase = inject(showcaseKey)
  if (!showcase)
    throw new Error('useShowcase() needs a component inside the Douyin showcases')
  return showcase
}
