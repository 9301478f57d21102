/*
 * Asks for the categories and goods of WeChat Channels and reads the answers into typed records. A
 * goods query is first translated by `askedGoods`; `next_cursor` from one answer is the `cursor`
 * for the next page.
 */
import type { GoodsQuery } from './wx-goods'
import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { askedGoods, wxGoods } from './wx-goods'

/**
 * Skips the default error toast, which the goods list below keeps.
 */
export const listWeixinCategories = () => requestV3({
  url: '/api/weixin_product_channel/v1/category/list',
  payload: { level: 0 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ category_id: text, category_name: text })) }),
})

export const listWeixinGoods = (query: GoodsQuery, cursor: string) => requestV3({
  url: '/api/weixin_product_channel/v1/promotion/list',
  payload: askedGoods(query, cursor),
  read: record({ list: listOf(wxGoods), next_cursor: text }),
})
