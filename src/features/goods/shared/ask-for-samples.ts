import type { SelectionGoods } from '@/trade/goods/selection'
import { isAccepted } from '@/core/requests/refusal'
import { SERVER_TROUBLE } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { storage } from '@/phone/storage'
import { showModal } from '@/runtime/feedback'
import { push, stayingOn } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { isScarce } from './product-rules'
import { NO_SAMPLES, validateSampleProducts } from './sample-requests'

/** Storage key of the goods for the application page. */
export const HANDED_GOODS_KEY = 'checkProductDataList'

const idsOf = (goods: readonly { activity_goods_id: string }[]) => goods.map(({ activity_goods_id }) => activity_goods_id).join(',')
const check = (goods: readonly { activity_goods_id: string }[]) => validateSampleProducts({ activity_goods_id: idsOf(goods) }).catch((failure: Awaited<ReturnType<typeof validateSampleProducts>>) => failure)

/** Opens the application page without a check; the goods must have samples. */
export function openApplication(goods: readonly object[], from: 'single' | 'batch', query: object = {}) {
  storage.set(HANDED_GOODS_KEY, JSON.stringify(goods))
  return push(`/subpackages/packageForZevo/application-inspection/main?${buildQuery({ ...query, from })}`)
}

/** Opens the application for samples of these goods. If some have no samples, it returns them and opens nothing. */
export async function askForSamples<Goods extends { activity_goods_id: string }>(goods: readonly Goods[], query: object = {}): Promise<Goods[]> {
  const isHere = stayingOn()
  const answer = await check(goods)
  if (!isHere())
    return []
  const refused = answer.code === NO_SAMPLES ? answer.data?.map(({ id }) => id) ?? [] : []
  const without = goods.filter(({ activity_goods_id }) => refused.includes(activity_goods_id))
  if (isAccepted(answer))
    await openApplication(goods, 'batch', { ...query, checkProductIdList: idsOf(goods) })
  else if (!without.length)
    tellFailure(answer, SERVER_TROUBLE)
  return without
}

const askDespiteLowStock = async () => await showModal({
  title: '提示',
  content: '当前商品库存已不足，申样后有风险发货周期较长或被拒绝发货，确认继续申样吗?',
  confirmText: '继续申样',
}) === 'confirm'

/**
 * Opens the application for a free sample of one product, if the back end allows it. `share` names the share through
 * which the user came to the product; 0 for none.
 */
export async function applyForSample(goods: SelectionGoods, share = { shareId: '0', channel: '0' }): Promise<void> {
  if (isScarce(goods, 0) && !await askDespiteLowStock())
    return
  const isHere = stayingOn()
  const answer = await check([goods])
  if (!isHere())
    return
  if (isAccepted(answer))
    await openApplication([goods], 'single', share)
  else
    tellFailure(answer, SERVER_TROUBLE)
}
