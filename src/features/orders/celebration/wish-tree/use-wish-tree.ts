/*
 * Holds the state of the wishing tree for one page and keeps it fresh. A refresh on showing the
 * page, on a change of account or on a new day loads the tree, the wishes and the coins already
 * taken. While the page is visible, a timer moves the clock for the hourly coin and looks for
 * waterings by friends. Taking a coin reports it first and changes the state only after success.
 * It registers page hooks and a scope cleanup, so it has to be called during a component's setup.
 */
import type { Scene } from './coins'
import { computed, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { useToday } from '@/core/pages/freshness'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { storage } from '@/phone/storage'
import { onHide, onShow } from '@/runtime/page'
import { useUserStore } from '@/trade/people/user'
import { useLatestAnswer } from '@/ui/loading/latest-answer'
import { getScoreList, getWishingTree, getWishList, getWishTreeInfo, uploadScore } from '../api'
import { minutesLeft, scenes } from './coins'

const TAKEN_AT = 'packageForAsyncForDIZE-baodan-xuyuanshu-live-time'
const TICK = 2000
const COLLECTING = 600

/** The tree of a company's main account, its wishes and its coins. Other accounts have no tree. */
export function useWishTree() {
  const user = useUserStore()
  const takesPart = computed(() => LoginTokenStore.getLoginStatus() && user.is_company_user === 1)

  // The request layer shows a message after a failure; the page keeps its old content.
  const tree = useLatestAnswer(() => takesPart.value ? getWishingTree() : undefined)
  const wishes = useLatestAnswer(() => takesPart.value ? getWishList() : undefined)
  /** By friends, today. */
  const todaysWaterings = shallowRef(0)
  const taken = shallowReactive(new Set<number>())
  /** Their coins are on the way to the owner. */
  const collecting = shallowReactive(new Set<Scene>())

  // --- The hourly coin --------------------------------------------------------------------------

  const now = shallowRef(Date.now())
  const takenAt = shallowRef(0)
  const key = () => `${TAKEN_AT}-${user.id}`
  // The stored time makes the countdown right before the list of coins has loaded. The key holds
  // the user's id, so accounts on one phone don't share it.
  watch(takesPart, (does) => { takenAt.value = does ? storage.get<number>(key()) ?? 0 : 0 }, { immediate: true })
  function keepTakenAt(time: number) {
    // Only a later time counts. The back end sends whole seconds: a coin taken here at 5,400 ms
    // may come back as 5 s, and 5,000 must not replace 5,400.
    if (time <= takenAt.value)
      return
    takenAt.value = time
    storage.set(key(), time)
  }

  // --- Loading ----------------------------------------------------------------------------------

  async function loadScores() {
    const { list } = await getScoreList()
    for (const { scene_id, finish_time } of list) {
      taken.add(scene_id)
      if (scene_id === scenes.hourly)
        keepTakenAt(finish_time * 1000)
    }
  }

  function refresh() {
    tree.reload()
    wishes.reload()
    if (takesPart.value)
      loadScores().catch(() => {})
  }
  watch(takesPart, refresh)
  // Each day has its own coins.
  watch(useToday(), () => {
    // Has to come before the refresh, as loading the scores only adds to the set and would leave
    // yesterday's coins in it.
    taken.clear()
    todaysWaterings.value = 0
    refresh()
  }, { flush: 'sync' })
  onShow(refresh)

  const lookForWaterings = guarded(async () => {
    const { today_water_times } = await getWishTreeInfo()
    todaysWaterings.value = today_water_times
  })

  function tick() {
    now.value = Date.now()
    // Asks every 2 s until friends have watered at least once. A count above zero ends the
    // requests until the next day resets it.
    if (takesPart.value && !todaysWaterings.value)
      lookForWaterings().catch(() => {})
  }
  let timer: ReturnType<typeof setInterval> | undefined
  const rest = () => clearInterval(timer)
  onShow(() => {
    // Clears an earlier timer, so that showing the page twice in a row doesn't leave one running
    // that nothing can stop.
    rest()
    tick()
    timer = setInterval(tick, TICK)
  })
  onHide(rest)
  onScopeDispose(rest)

  // --- Taking coins -----------------------------------------------------------------------------

  const collect = guarded(async (scene: Scene) => {
    if (!takesPart.value)
      return
    try {
      await uploadScore(scene)
    }
    catch (failure) {
      return tellFailure(failure, '领取失败，请重试')
    }
    // Marks the coin without waiting for the list, which is loaded afterwards just to confirm it;
    // a failure there changes nothing.
    taken.add(scene)
    if (scene === scenes.hourly) {
      now.value = Date.now()
      keepTakenAt(now.value)
    }
    collecting.add(scene)
    setTimeout(() => collecting.delete(scene), COLLECTING)
    loadScores().catch(() => {})
  })

  return {
    takesPart,
    tree: tree.answer,
    /** False while unknown, as users with wishes need the tree's buttons. */
    hasNoWishes: computed(() => !takesPart.value || wishes.answer.value?.list.length === 0),
    todaysWaterings,
    taken,
    collecting,
    minutesLeft: computed(() => minutesLeft(takenAt.value, now.value)),
    refresh,
    collect,
  }
}
