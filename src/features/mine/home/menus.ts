/*
 * Builds the menu of the mine tab. The entries are made anew on each call from the current state
 * of the stores, because badges, dots and one link depend on it; the groups fix which entries
 * appear together and in which order. visibleMenu joins the two and leaves out what the user, the
 * login or the platform rules out.
 */
import { useIntegrationCenterStore } from '@/trade/coins/integration-center'
import { selectionCartPaths } from '@/trade/goods/selection-routes'
import { useUserStore } from '@/trade/people/user'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'
import { useShopwindowStore } from '@/trade/showcases/shopwindow'

const { KUAISHOU, DOUYIN, WEIXIN } = PlatformId

/**
 * The three conditions are optional and add up: an entry appears only if every one that it sets is
 * met.
 */
export interface MineMenuEntry {
  key: string
  name: string
  link: string
  /** The colour of the icon. */
  color: string
  /**
   * Without this list the entry appears on every platform.
   */
  platforms?: number[]
  isCompanyUser?: true
  showHasLogin?: true
  badge?: string
  hasDot?: boolean
}

/** How much more the showcases could earn; sums below 100 are shown as "99+". */
function showcaseBadge(): string {
  // Without an amount the text is empty, so there is no badge.
  const { totalAmount, totalAmountNum } = useShopwindowStore().hasHighTotalData
  return totalAmount ? `多赚${totalAmountNum >= 100 ? totalAmount : '99+'}` : ''
}

/**
 * A function rather than a constant, since the stores are read inside: the coin entry has its dot
 * only while `isSign` is false, and the link of `zevo_car` follows the platform, empty if that has
 * no path.
 */
const entries = (): Record<string, Omit<MineMenuEntry, 'key'>> => ({
  shopwindow_manage: { name: '橱窗管理', link: '/subpackages/packageForWorkBox/shopwindow-increase/main', color: '#f0803c', platforms: [DOUYIN], badge: showcaseBadge() },
  account_manage: { name: '账号管理', link: '/subpackages/packageForAccountList/main/main', color: '#2361ff' },
  notice_manage: { name: '通知管理', link: '/subpackages/packageFormine/notice-manager/main', color: '#8d6bdc' },
  address_manage: { name: '地址管理', link: '/subpackages/packageForspecial/address-manage/main', color: '#2d9d78' },
  goods_pallet: { name: '我的货盘', link: '/subpackages/packageForZevo/goods-recommend-setting/main', color: '#8d6bdc', platforms: [DOUYIN], showHasLogin: true },
  zevo_car: { name: '选品车', link: selectionCartPaths[useGlobalStore().platformId] ?? '', color: '#2361ff', platforms: [KUAISHOU, DOUYIN], showHasLogin: true },
  sample_manage: { name: '样品管理', link: '/subpackages/packageForSample/sample-manage/main', color: '#d65b8a', platforms: [DOUYIN], showHasLogin: true },
  collect_goods: { name: '关注商品', link: '/subpackages/packageForZevo/collect-main/main', color: '#d65b8a', platforms: [DOUYIN], showHasLogin: true },
  integration_center: { name: '金币中心', link: '/subpackages/packageForIntegrationCenter/integration-center/main', color: '#d99a1c', isCompanyUser: true, hasDot: !useIntegrationCenterStore().isSign },
  merchant_cooperation: { name: '商家合作', link: '/subpackages/packageForZevo/settled/main', color: '#2d9d78' },
  order_weekly_report: { name: '带货战报', link: '/subpackages/packageForAsyncForDIZE/order-weekly-report/index', color: '#f0803c', isCompanyUser: true, platforms: [KUAISHOU, DOUYIN, WEIXIN] },
  order_overview: { name: '数据概览', link: '/subpackages/packageForAsyncForDIZE/order-overview/index', color: '#2361ff', showHasLogin: true, platforms: [KUAISHOU, DOUYIN, WEIXIN] },
  team_manage: { name: '团队管理', link: '/subpackages/packageForWorkBox/team-manage-page/auth', color: '#12908e', showHasLogin: true },
})

/**
 * Each key must exist in entries(), because the lookup in visibleMenu doesn't check for a missing
 * one. The order here is the order of the result.
 */
export const menuGroups = {
  general: ['account_manage', 'notice_manage', 'address_manage', 'integration_center', 'team_manage'],
  selling: ['shopwindow_manage', 'sample_manage', 'zevo_car', 'merchant_cooperation', 'goods_pallet'],
  more: ['collect_goods', 'order_weekly_report', 'order_overview'],
}

/** The entries of a group that the user may see on the current platform. */
export function visibleMenu(group: keyof typeof menuGroups): MineMenuEntry[] {
  const all = entries()
  const user = useUserStore()
  const { platformId } = useGlobalStore()
  // For example, on WEIXIN the group `more` gives a logged-in company user `order_weekly_report`
  // and `order_overview`, as `collect_goods` is limited to DOUYIN. A user without an id who isn't
  // a company user gets an empty list there.
  return menuGroups[group].map(key => ({ key, ...all[key]! })).filter(({ isCompanyUser, showHasLogin, platforms }) =>
    (!isCompanyUser || user.is_company_user === 1) && (!showHasLogin || !!user.id) && (!platforms || platforms.includes(platformId)))
}
