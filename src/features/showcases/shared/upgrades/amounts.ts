import { useShopwindowStore } from '@/trade/showcases/shopwindow'

/** The gain of upgrading the rest; below a hundred yuan "99+" is shown, because it is more attractive. */
export function gainText(): string {
  const { totalAmount, totalAmountNum } = useShopwindowStore().hasHighTotalData
  return totalAmountNum >= 100 ? String(totalAmount) : '99+'
}
