import type { CoinTaskKey } from '@/trade/coins/coin-tasks'
import { reportCoinTaskFinished } from '@/trade/coins/coin-tasks'

interface CoinToast { reportPointTaskFinished: (key: CoinTaskKey) => Promise<unknown> }

/** Reports the task even if the page was left; only the toast needs the page. Never rejects. */
export const reportCoins = (toast: CoinToast | null | undefined, key: CoinTaskKey): Promise<unknown> =>
  (toast?.reportPointTaskFinished(key) ?? reportCoinTaskFinished({ key })).catch(() => {})
