import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { openConfigLink } from '@/trade/operator/config-link'

/** Opens Douyin's goods, scrolled to the ones to add: at once, or with "onClickAdd" after the tab has settled. */
export function openGoodsTab(scroll: true | 'onClickAdd' = true): void {
  storage.set('zevoIsScroll', scroll)
  void openConfigLink(`${GOODS_TAB_PATH}?tab=douyin`)
}
