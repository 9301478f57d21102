import type { Read } from '@/core/requests/answer'
import { shallowRef } from 'vue'
import { shortYuan } from '@/core/figures/money'
import { requireLogin } from '@/core/login/require-login'
import { number, orNone, patchOf, record, text } from '@/core/requests/answer'
import { guarded } from '@/core/requests/guarded'
import { saysNo } from '@/core/requests/refusal'
import { requestV3 } from '@/core/requests/request'

/** The Douyin product that a tool writes about; its price in cents. */
export interface ToolProductInfo { product_id: string, title: string, image: string, price: number }

const found = record({ detail: patchOf({ product_id: orNone(text), title: text, image: text, cover: text, price: number }) })
const toProduct = ({ product_id = '', title = '', image, cover = '', price = 0 }: Read<typeof found>['detail']): ToolProductInfo =>
  ({ product_id, title, image: image || cover, price })

const getToolProductInfo = (product_keyword: string) => requestV3({
  url: '/api/creative_assistant/v1/tools/product_info',
  payload: { product_keyword },
  ignoreDefaultErrorToast: true,
  read: found,
})

export const priceText = (cents: number): string => `¥${shortYuan(cents)}`

/** Finds a product by its link or id. */
export function useProductField() {
  const keyword = shallowRef('')
  const product = shallowRef<ToolProductInfo>()
  const message = shallowRef('')

  const find = guarded(async () => {
    const asked = keyword.value.trim()
    message.value = asked ? '' : '请先输入抖音商品链接或商品ID'
    if (!asked || !await requireLogin())
      return
    let detail: Read<typeof found>['detail'] = {}
    let problem = '没有查询到商品，请重新输入'
    try {
      detail = (await getToolProductInfo(asked)).detail
    }
    catch (failure) {
      // A network error or an expired login says nothing about the link.
      if (!saysNo(failure))
        problem = '查询失败，请重试'
    }
    // The user has typed on meanwhile, so this answer is for another product.
    if (asked !== keyword.value.trim())
      return
    if (detail.product_id)
      product.value = toProduct(detail)
    else
      message.value = problem
  })

  return {
    keyword,
    product,
    message,
    find,
    clear() {
      keyword.value = ''
      product.value = undefined
      message.value = ''
    },
  }
}

export type ProductField = ReturnType<typeof useProductField>
