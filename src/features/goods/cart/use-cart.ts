import type { CartPlatform, CartRow } from './cart'
import type { PlatformId } from '@/trade/platforms/platforms'
import { computed, reactive, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { inTime } from '@/core/figures/timing'
import { keepFresh } from '@/core/pages/freshness'
import { useLastWord } from '@/core/requests/last-word'
import { useChoice } from '@/ui/choices/choice'
import { usePagedList } from '@/ui/lists/paged-list'
import { useLatestAnswer } from '@/ui/loading/latest-answer'
import { getCartPlatform, platforms, saveCartPlatform } from './cart'

declare module '@/core/events' {
  interface AppEvents {
    /** A product entered or left the selection cart for Kuaishou. */
    'kuaishou-zevo-car-list-change': void
    /** The ids of entries that were removed on the cart page for Kuaishou. */
    'kuaishou-cart-removal': string[]
  }
}

/** The cart of one platform, by default the one viewed last, and the totals of the others. */
export function useCart(wanted?: number) {
  const platform = shallowRef(platforms[0]!)
  /** False until it is clear which platform to show. */
  const isKnown = shallowRef(false)
  const totals = reactive<Partial<Record<PlatformId, number>>>({})

  /** The number of goods after a removal: the next count may still be the old one. */
  let left = Infinity
  const count = (of: CartPlatform) => of.count().then((total) => {
    const isShown = of === platform.value
    totals[of.id] = isShown ? Math.min(total, left) : total
    if (isShown)
      left = Infinity
  }, () => {})

  const list = usePagedList<CartRow>(async (page, cursor) => {
    const of = platform.value
    const answer = await of.list(page, cursor)
    if (answer.total === undefined && page === 1)
      void count(of)
    return answer
  }, { immediate: false, keyOf: ({ id }) => id })
  watch(list.total, (total) => {
    if (total !== undefined)
      totals[platform.value.id] = total
  })
  const ticks = useChoice({ rows: () => list.rows.value, keyOf: ({ id }) => id, canChoose: ({ isGone }) => !isGone })
  list.keepRows(ticks.has)

  const gone = useLatestAnswer(() => isKnown.value ? platform.value.countGone() : undefined, { on: [platform, isKnown], wait: 0 })
  keepFresh(gone)

  function refresh() {
    ticks.clear()
    gone.reload()
    return list.reload()
  }

  /** The user has removed these goods. */
  function removed(isRemoved: (row: CartRow) => boolean) {
    gone.reload()
    left = (totals[platform.value.id] ?? Infinity) - list.rows.value.filter(isRemoved).length
    if (left < Infinity)
      totals[platform.value.id] = left
    return list.changed(row => isRemoved(row) ? undefined : row)
  }

  /** The user has removed all goods that can't be sold any more. */
  function removedGone() {
    gone.changed(() => 0)
    return removed(({ isGone }) => isGone)
  }

  onAppEvent('douyin-zevo-car-list-change', refresh)
  onAppEvent('kuaishou-zevo-car-list-change', refresh)

  function show(id: number) {
    isKnown.value = true
    left = Infinity
    platform.value = platforms.find(platform => platform.id === id) ?? platforms[0]!
    ticks.clear()
    void list.restart()
  }

  const choice = useLastWord()
  function change(id: PlatformId) {
    choice.spoken()
    saveCartPlatform(id).catch(() => {})
    show(id)
  }
  const countOthers = () => platforms.filter(other => other !== platform.value).forEach(count)

  const asked = platforms.find(({ id }) => id === wanted)
  if (asked) {
    change(asked.id)
    countOthers()
  }
  else {
    const isLast = choice.listen()
    // When the saved platform can't be loaded, the first one is shown.
    void inTime(getCartPlatform()).then(saved => isLast() && show(saved ?? 0)).then(countOthers)
  }

  return {
    platform,
    isKnown,
    totals,
    total: computed(() => totals[platform.value.id] ?? Number.NaN),
    /** The number of goods that can't be sold any more. */
    gone: computed(() => gone.outdated.value ? 0 : gone.answer.value ?? 0),
    list,
    ticks,
    removed,
    removedGone,
    change,
  }
}
