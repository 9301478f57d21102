import { neededText, record } from '@/core/answer'
import { requestV3 } from '@/core/request'

interface UrlProduct {
  /** Of the accounts whose showcases get it. */
  site_info_id: number[]
  /** Also into the selection cart. */
  add_card: boolean
  url: string
}

/** Puts a product into showcases by its link; the task tells how that went. */
export const addProductByUrl = (payload: UrlProduct) =>
  requestV3({ url: '/api/store/v1/store/url_add', method: 'POST', payload, read: record({ task_id: neededText }) })
