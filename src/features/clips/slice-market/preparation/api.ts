import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const root = '/api/slice/v1/author'

/** The state of the account's preparation for a streamer: 1 to 3 is the step to do now. */
export const getPreparationStep = (ip_author_id: string) =>
  requestV3({ url: `${root}/get_is_store_clear_add`, method: 'POST', payload: { ip_author_id }, read: record({ newbiz_guide: number }) })

/** `newbiz_guide`: the next step. */
export const recordPreparationStep = (payload: { ip_author_id: string, newbiz_guide: number }) =>
  requestV3({ url: `${root}/newbiz_guide_record`, method: 'POST', payload })

/** Empties the showcase and fills it with the streamer's goods. */
export const replaceShowcase = (ip_author_id: string) =>
  requestV3({ url: `${root}/play_store_data`, method: 'POST', payload: { ip_author_id } })

const product = record({ product_id: text, title: text, cover: text, author_id: text })
/** The goods in the showcase that aren't the streamer's. */
export const listNoStoreProducts = (page: number) => requestV3({
  url: `${root}/koc_author_no_store_product`,
  payload: { page, page_size: 20, order_key: 'product_id', order_value: 'desc', page_method: 2 },
  read: record({ list: listOf(product), total: number }),
})

export const clearNoStoreProducts = () =>
  requestV3({ url: `${root}/clear_no_store_product`, method: 'POST', payload: {} })
