import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { openConfigLink } from '@/trade/operator/config-link'

/** Douyin's goods, scrolled to what can be added. */
export function openGoodsTab(): void {
  storage.set('zevoIsScroll', 'onClickAdd')
  void openConfigLink(`${GOODS_TAB_PATH}?tab=douyin`)
}
