import { useShopwindowStore } from '@/trade/showcases/shopwindow'

/** What upgrading the rest would bring: below a hundred yuan "99+" tempts more than the amount. */
export function gainText(): string {
  const { totalAmount, totalAmountNum } = useShopwindowStore().hasHighTotalData
  return totalAmountNum >= 100 ? String(totalAmount) : '99+'
}
