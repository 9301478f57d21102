import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { showToast } from '@/runtime/feedback'
import { switchTab } from '@/runtime/navigation'
import { PlatformId } from '../platforms/platforms'
import { useSelectionPlatformStore } from '../platforms/selection-platform'

const SELECTION_CART_PATH = '/subpackages/packageForZevo/zevo-car-list/main'

/** The path of each platform's selection cart; empty when it has none. */
export const selectionCartPaths: Record<number, string> = {
  [PlatformId.KUAISHOU]: SELECTION_CART_PATH,
  [PlatformId.DOUYIN]: SELECTION_CART_PATH,
  [PlatformId.TAOBAO]: '',
}

/** Opens the goods for Douyin from the cooperation orders. */
export async function openCooperationOrderSelection(): Promise<void> {
  useSelectionPlatformStore().setPlatform('douyin')
  if (!(await switchTab(GOODS_TAB_PATH)).ok)
    showToast('选品页面打开失败，请重试')
}
