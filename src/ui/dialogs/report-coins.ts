import type { CoinTaskKey } from '@/trade/coins/coin-tasks'
import { reportCoinTaskFinished } from '@/trade/coins/coin-tasks'

interface CoinToast { reportPointTaskFinished: (key: CoinTaskKey) => Promise<unknown> }

/** Whoever has left the page meanwhile has earned the coins as well: only the toast needs somebody to see it. Never rejects. */
export const reportCoins = (toast: CoinToast | null | undefined, key: CoinTaskKey): Promise<unknown> =>
  (toast?.reportPointTaskFinished(key) ?? reportCoinTaskFinished({ key })).catch(() => {})
