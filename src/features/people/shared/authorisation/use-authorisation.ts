import type { AuthorisationPlatform, Code, Mode, Verdict } from './platform'
import { computed, onScopeDispose, shallowRef } from 'vue'
import { useLoginGate } from './login-gate'

const AFTER_ANSWER = 2000
const SECOND = 1000

interface Listeners {
  /** An account was linked; `how` it is shown. */
  authorised: (how: 'panel' | 'toast') => void
  refused: () => void
  /** The attempt ended without a result. */
  dead: () => void
}

/**
 * Runs one attempt at a time; a new one begins when the user changes the mode or renews an expired code.
 * Attempts are numbered, so that answers about an earlier or a finished one are ignored.
 */
export function useAuthorisation(platform: AuthorisationPlatform, listeners: Listeners) {
  const mode = shallowRef<Mode>('qr')
  const panel = shallowRef<'waiting' | 'authorised' | 'refused'>('waiting')
  const code = shallowRef<Code>()
  const secondsLeft = shallowRef(platform.lifetime)
  const fetching = shallowRef(false)
  const failed = shallowRef(false)
  const outcome = shallowRef({ name: '', reason: '' })
  const expired = computed(() => mode.value === 'qr' && secondsLeft.value < 1)

  const gate = useLoginGate()
  let attempt = 0
  let running = false
  let ticker: ReturnType<typeof setInterval> | undefined
  let next: ReturnType<typeof setTimeout> | undefined

  function pause() {
    clearInterval(ticker)
    clearTimeout(next)
  }

  function drop() {
    attempt++
    pause()
  }

  function settle(verdict: Verdict) {
    if (verdict.is === 'unclear')
      return
    drop()
    if (verdict.is === 'dead')
      return listeners.dead()
    if (verdict.is === 'linked')
      return listeners.authorised('toast')
    outcome.value = { name: verdict.name, reason: verdict.reason ?? '' }
    panel.value = verdict.is
    if (verdict.is === 'authorised')
      listeners.authorised('panel')
    else
      listeners.refused()
  }

  async function check() {
    const mine = attempt
    let verdict: Verdict | undefined
    try {
      if (gate.isOpen() && code.value)
        verdict = await platform.check(code.value.token, mode.value)
    }
    catch (failure) {
      gate.heed(failure)
    }
    if (mine !== attempt)
      return
    if (verdict)
      return settle(verdict)
    clearTimeout(next)
    if (platform.asks === 'after-answer' && !expired.value)
      next = setTimeout(check, AFTER_ANSWER)
  }

  function begin(given: Code) {
    code.value = given
    secondsLeft.value = platform.lifetime
    const end = Date.now() + platform.lifetime * SECOND
    ticker = setInterval(() => {
      if (mode.value === 'qr')
        secondsLeft.value = Math.max(Math.round((end - Date.now()) / SECOND), 0)
      if (expired.value)
        pause()
      // Timers pause while the user is in the other app: a code that expired there is checked a last time.
      if (platform.asks === 'every-second' || expired.value)
        void check()
    }, SECOND)
    if (platform.asks === 'after-answer')
      void check()
  }

  /** A new code for the mode that is shown. */
  async function renew(): Promise<void> {
    if (fetching.value)
      return
    drop()
    const [mine, asked] = [attempt, mode.value]
    fetching.value = true
    failed.value = false
    code.value = undefined
    const given = await platform.fetchCode(asked).catch(() => undefined)
    fetching.value = false
    if (!running)
      return
    if (mine !== attempt || asked !== mode.value)
      return renew()
    failed.value = !given
    if (given)
      begin(given)
  }

  function begun() {
    panel.value = 'waiting'
    if (!platform.keepsMode)
      mode.value = 'qr'
    return renew()
  }

  onScopeDispose(stop)
  function stop() {
    running = false
    drop()
    secondsLeft.value = platform.lifetime
  }

  return {
    mode,
    panel,
    code,
    fetching,
    /** No code could be loaded. */
    failed,
    expired,
    /** The texts of the panels. */
    outcome,
    start() {
      running = true
      return begun()
    },
    retry: begun,
    stop,
    renew,
    choose(chosen: Mode) {
      mode.value = chosen
      return renew()
    },
  }
}
