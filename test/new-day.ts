import { setTimeout as sleep } from 'node:timers/promises'
import { beforeEach } from 'vitest'
import { beijingDate, beijingDayStart } from '@/core/figures/beijing'

/** Shortly before Beijing's midnight, a test waits for the new day. Otherwise, the day would change while the test runs. */
beforeEach(async () => {
  const untilMidnight = beijingDayStart(beijingDate(Date.now() + 86_400_000)) * 1000 - Date.now()
  if (untilMidnight < 30_000) {
    // Timers can end a moment too early.
    await sleep(untilMidnight + 100)
  }
})
