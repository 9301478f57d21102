import { fields, number, optional, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** By the products' ids. */
const rates = (given: unknown): Partial<Record<string, number>> =>
  Object.fromEntries(Object.entries(fields(given)).map(([id, rate]) => [id, number(rate)]))

/** What a product could earn (`data`) and what it earns in the showcases, in hundredths of a percent. */
export const getReplaceProductRatios = (productId: string) => requestV3({
  url: '/api/store/v1/store/get_replace_product',
  method: 'POST',
  payload: { product_id: [productId] },
  ignoreDefaultErrorToast: true,
  read: record({ data: rates, store_cos_ratio: rates, commission_info: record({ estimate_rebate: optional(number) }) }),
})
