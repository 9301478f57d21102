import { NO_SAMPLES, validateSampleProducts } from '@/core/api/samples'
import { showRequestErrorToast } from '@/core/request'
import { storage } from '@/phone/storage'
import { push } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'

const SUCCESS = 1000
/** Where the application page finds what is asked for. */
export const HANDED_GOODS_KEY = 'checkProductDataList'

/** To the application for samples of these goods. Gives those that can't be had as samples; then nothing was opened. */
export async function askForSamples<Goods extends { activity_goods_id: string }>(goods: readonly Goods[], query: object = {}): Promise<Goods[]> {
  const checkProductIdList = goods.map(({ activity_goods_id }) => activity_goods_id).join(',')
  const answer = await validateSampleProducts({ activity_goods_id: checkProductIdList }).catch(() => undefined)
  const refused = answer?.code === NO_SAMPLES ? answer.data?.map(({ id }) => id) ?? [] : []
  const without = goods.filter(({ activity_goods_id }) => refused.includes(activity_goods_id))
  if (answer?.code === SUCCESS) {
    storage.set(HANDED_GOODS_KEY, JSON.stringify(goods))
    await push(`/subpackages/packageForZevo/application-inspection/main?${buildQuery({ ...query, checkProductIdList, from: 'batch' })}`)
  }
  else if (!without.length) {
    showRequestErrorToast(answer?.msg)
  }
  return without
}
