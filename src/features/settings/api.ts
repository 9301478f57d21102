import { requestV2 } from '@/core/request'

/** Whether the app may read the clipboard for links of goods and videos. */
export const openGoodsIdentify = (payload: { goods_identify_open: 0 | 1 }) =>
  requestV2({ url: '/zevo/api/v1/push_setting/open_goods_identify', method: 'POST', payload })
