import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { openConfigLink } from '@/trade/operator/config-link'

/** Douyin's goods, scrolled to what can be added: at once, or for "onClickAdd" once the tab has settled. */
export function openGoodsTab(scroll: true | 'onClickAdd' = true): void {
  storage.set('zevoIsScroll', scroll)
  void openConfigLink(`${GOODS_TAB_PATH}?tab=douyin`)
}
