/*
 * Answers with fixed banners, popups and menu tiles that are the same for every user and need no
 * login. The lists are built once at load; a request only picks one, by the slot's id or by the
 * menu's level.
 */
import type { Answers } from '../answers'
import { open } from '../answers'

/**
 * The number names the picture and, as a text, is also the id of the page to open: 301 gives
 * `/images/banner/ad-301.png` and page `'301'`.
 */
const ad = (ad_item_id: number, title: string, path: string, type = 1) =>
  ({ ad_item_id, image_url: `/images/banner/ad-${ad_item_id}.png`, url: '', config_page_id: String(ad_item_id), config_page: { id: String(ad_item_id), title, path, type } })

const banners = [
  ad(301, '金币中心上新', '/subpackages/packageForIntegrationCenter/integration-center/main'),
  ad(302, '新手学院', '/subpackages/packageForLearningCenter/home/main'),
]
/**
 * The spread comes first, so that the picture given after it replaces the one `ad` derives from
 * the number.
 */
const popups = [
  { ...ad(311, '视频号带货攻略', '/subpackages/packageForLearningCenter/home/main'), image_url: '/images/goods/digital/guide.png' },
  { ...ad(312, '工具箱上新', '/subpackages/packageForWorkBox/toolbox/main'), image_url: '/images/goods/home/tools.png' },
]

/** The slots of banners; only the orders of WeChat Channels greet with a popup. */
const slots: Record<string, { list: object[], banner_duration?: number }> = {
  23: { list: banners.slice(0, 1) },
  20: { list: banners, banner_duration: 4 },
  26: { list: banners },
  15: { list: banners.slice(1) },
  24: { list: popups, banner_duration: 4.5 },
}

const tile = (id: number, title: string, path: string, tip = '') =>
  ({ config_page_id: String(id), title, icon: `/images/menu/${id}.png`, tip, config_page: { id: String(id), title, path, type: 1 } })

const tiles = [
  tile(1, '橱窗升佣', '/subpackages/packageForWorkBox/shopwindow-increase/main'),
  tile(28, '账号管理', '/subpackages/packageForAccountList/main/main'),
  tile(11, '团队管理', '/subpackages/packageForWorkBox/team-introduce-page/main'),
  tile(12, '文案检测', '/subpackages/packageForWorkBox/words-check/main'),
  tile(13, '工具箱', '/subpackages/packageForWorkBox/toolbox/main'),
  tile(14, '新手学院', '/subpackages/packageForLearningCenter/home/main'),
]

/**
 * An unknown slot and any level but 1 get an empty list, not an error.
 */
export default {
  'GET /api/developer/v1/config_ad/get_pages': open(({ text }) => slots[text('id')] ?? { list: [] }),
  'POST /api/developer/v1/config_golden/all': open(({ number }) => ({ list: number('level') === 1 ? tiles : [] })),
} satisfies Answers
