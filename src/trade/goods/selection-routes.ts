import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { showToast } from '@/runtime/feedback'
import { switchTab } from '@/runtime/navigation'
import { PlatformId } from '../platforms/platforms'
import { useSelectionPlatformStore } from '../platforms/selection-platform'

const SELECTION_CART_PATH = '/subpackages/packageForZevo/zevo-car-list/main'

/** Where a platform's selection cart is; an empty path: it has none. */
export const selectionCartPaths: Record<number, string> = {
  [PlatformId.KUAISHOU]: SELECTION_CART_PATH,
  [PlatformId.DOUYIN]: SELECTION_CART_PATH,
  [PlatformId.TAOBAO]: '',
}

/** From cooperation orders to goods for Douyin. */
export async function openCooperationOrderSelection(): Promise<void> {
  useSelectionPlatformStore().setPlatform('douyin')
  if (!(await switchTab(GOODS_TAB_PATH)).ok)
    showToast('选品页面打开失败，请重试')
}
