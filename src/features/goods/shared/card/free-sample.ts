import type { SelectionGoods } from '@/core/api/selection'
import { validateSampleProducts } from '@/core/api/samples'
import { showRequestErrorToast } from '@/core/request'
import { storage } from '@/phone/storage'
import { showModal } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

/** The share through which somebody came to the goods; 0: none. */
export interface Share { shareId: string | number, channel: string | number }

/** Where the application page finds what is asked for. */
const HANDED_GOODS_KEY = 'checkProductDataList'
const SUCCESS = 1000

const askDespiteLowStock = async () => await showModal({
  title: '提示',
  content: '当前商品库存已不足，申样后有风险发货周期较长或被拒绝发货，确认继续申样吗?',
  confirmText: '继续申样',
}) === 'confirm'

/** To the application for a free sample of one product, if there may be one. */
export async function applyForSample(goods: SelectionGoods, share: Share): Promise<void> {
  if (goods.is_unlimited === 0 && (goods.stock ?? 0) <= 0 && !await askDespiteLowStock())
    return
  const answer = await validateSampleProducts({ activity_goods_id: goods.activity_goods_id }).catch(() => undefined)
  if (answer?.code !== SUCCESS)
    return showRequestErrorToast(answer?.msg)
  storage.set(HANDED_GOODS_KEY, JSON.stringify([goods]))
  await push(`/subpackages/packageForZevo/application-inspection/main?${buildQuery({ ...share, from: 'single' })}`)
}
