/*
 * Runs the commission check and hands its state, percentage and findings to a page. Each call of
 * `check` starts timed progress and the search together, and shows a result once the search has
 * answered and the minimum time is over. Leaving the scope ends the timers and makes late answers
 * count for nothing.
 */
import { onScopeDispose, shallowRef } from 'vue'
import { toolFailReason, trackToolFinish, trackToolSubmit } from '@/features/tools/shared/tool-tracking'
import { getDiffCommission, saveStoreLog } from '@/trade/showcases/showcase'
import { countShowcaseAccounts } from '../api'

type Gains = Awaited<ReturnType<typeof getDiffCommission>>
export type CheckState = 'checking' | 'failed' | 'no_account' | 'no_high' | 'high'

const inputType = 'account'
/** Users don't trust a check that ends at once, so it takes at least this long. */
const LEAST = 3000
/** After so many ms, this percentage is shown. */
const progress = [[0, 0], [1000, 70], [2000, 99]] as const

/**
 * Zero accounts skip the comparison and give undefined, which `check` shows as `no_account`.
 */
async function findGains(): Promise<Gains | undefined> {
  return await countShowcaseAccounts() ? getDiffCommission({ author_id: [] }) : undefined
}

/** Searches all showcases of the user for goods that could earn more. */
export function useCommissionCheck() {
  const state = shallowRef<CheckState>('checking')
  const percent = shallowRef(0)
  const gains = shallowRef<Gains>()
  let timers: ReturnType<typeof setTimeout>[] = []
  // Number of the latest run. A run whose own number differs must not write state or track a
  // finish.
  let run = 0
  const stop = () => timers.forEach(clearTimeout)
  onScopeDispose(() => {
    run++
    stop()
  })

  async function check(): Promise<void> {
    const mine = ++run
    stop()
    percent.value = 0
    state.value = 'checking'
    trackToolSubmit('commission_check', inputType)
    timers = progress.map(([after, shown]) => setTimeout(() => { percent.value = shown }, after))
    // A repeated check clears this timer too, so `least` then stays pending and the replaced run
    // stops there. The number test covers runs whose 3000 ms had already passed.
    const least = new Promise<void>(resolve => timers.push(setTimeout(resolve, LEAST)))
    try {
      const [found] = await Promise.all([findGains(), least])
      if (mine !== run)
        return
      gains.value = found
      percent.value = 100
      state.value = !found ? 'no_account' : found.total_product > 0 ? 'high' : 'no_high'
      trackToolFinish('commission_check', { inputType, result: 'success' })
      if (state.value === 'high')
        saveStoreLog({ event: 'event-commission-test-has-high', flag: 1 })
    }
    catch (failure) {
      if (mine !== run)
        return
      // A failed search doesn't wait for LEAST, so without this the percentage would go on rising
      // after the failure.
      stop()
      state.value = 'failed'
      trackToolFinish('commission_check', { inputType, result: 'fail', failReason: toolFailReason(failure) })
    }
  }

  return { state, percent, gains, check }
}
