/*
 * Answers the app's requests for ads, menus and goods chips from fixed data. An ad request picks
 * its list by the slot's id, a menu request by page, level and platform, and a chip request by
 * platform. The ads and both menus need no login; the chips share that, while the event log does
 * need one. Nothing here is stored between requests.
 */
import type { Answers } from '../../answers'
import { open, takes } from '../../answers'
import { int, text } from '../../takes'

/**
 * The picture is named after the title, so a new title also needs a picture of that name, unless
 * the caller replaces `image_url` after spreading the ad.
 */
const ad = (ad_item_id: number, title: string, path: string, type = 1) =>
  ({ ad_item_id, image_url: `/images/headline/${title}.png`, url: '', config_page_id: String(ad_item_id), config_page: { id: String(ad_item_id), title, path, type } })

const banners = [
  ad(301, '金币中心上新', '/subpackages/packageForIntegrationCenter/integration-center/main'),
  ad(302, '新手学院', '/subpackages/packageForLearningCenter/home/main'),
]
/**
 * `image_url` must stay behind the spread, or the address derived from the title would win.
 */
const popups = [
  { ...ad(311, '视频号带货攻略', '/subpackages/packageForLearningCenter/home/main'), image_url: '/images/tile/视频号-带货攻略.png' },
  { ...ad(312, '工具箱上新', '/subpackages/packageForWorkBox/toolbox/main'), image_url: '/images/tile/工具箱-上新.png' },
]

/**
 * A path may carry its own query, as `?id=8` does here.
 */
const goodsBanners = [
  ad(321, '年货节爆品抢先带', '/subpackages/packageForZevo/selection-library/main'),
  ad(322, '带货王争霸赛', '/subpackages/packageForActivity/activity-sell-king/main?id=8'),
]

/** The ad slots. On the orders tab only WeChat Channels has a popup. */
const slots: Record<string, { list: object[], banner_duration?: number }> = {
  23: { list: banners.slice(0, 1) },
  20: { list: banners, banner_duration: 4 },
  26: { list: banners },
  15: { list: banners.slice(1) },
  24: { list: popups, banner_duration: 4.5 },
  // Above the goods of Douyin, Kuaishou and WeChat Channels, and over those of the first two.
  10: { list: goodsBanners },
  8: { list: goodsBanners.slice(1) },
  11: { list: goodsBanners.slice(0, 1) },
  // Above the goods topics.
  14: { list: goodsBanners.slice(0, 1) },
  6: { list: popups.slice(1) },
  3: { list: popups },
  // The hub of live slices: its banner, and a mosaic of four.
  35: { list: [ad(331, '切片新手训练营', '/subpackages/packageForLiveSlice/newbie-training-camp/main')] },
  36: { list: [{ ...ad(332, '新手训练营', '/subpackages/packageForLiveSlice/newbie-training-camp/main'), image_url: '/images/tile/新手-训练营.png' }] },
  37: { list: [ad(333, '切片圈子', '/subpackages/packageForLiveSlice/slice-circle/main')] },
  38: { list: [{ ...ad(334, 'IP官方入驻', '/subpackages/packageForLiveSlice/ip-settle/main'), image_url: '/images/tile/IP官方-入驻.png' }] },
  39: { list: [{ ...ad(335, '团队合作', '/subpackages/packageForLiveSlice/team-cooperation/main'), image_url: '/images/tile/团队合作.png' }] },
}

/**
 * The number serves three times: as the icon's name and, written as a text, as both ids of the
 * page. 28 gives `/images/menu/28.png` and `'28'`.
 */
const tile = (id: number, title: string, path: string, tip = '') =>
  ({ config_page_id: String(id), title, icon: `/images/menu/${id}.png`, tip, config_page: { id: String(id), title, path, type: 1 } })

/** Opens the showcases of the menu's platform; Taobao has none. */
const showcases = (platform: number) =>
  tile(1, '橱窗升佣', `/subpackages/packageForWorkBox/shopwindow-increase/main?platform=${{ 1: 'kuaishou', 10: 'weixin' }[platform] ?? 'douyin'}`)

/**
 * Built per request, because the first tile depends on the platform: 10 opens the showcases with
 * `platform=weixin`, 1 with `platform=kuaishou`, and any other number with `platform=douyin`. The
 * other five tiles stay the same.
 */
const tiles = (platform: number) => [
  showcases(platform),
  tile(28, '账号管理', '/subpackages/packageForAccountList/main/main'),
  tile(11, '团队管理', '/subpackages/packageForWorkBox/team-introduce-page/main'),
  tile(12, '文案检测', '/subpackages/packageForToolbox/words-check/main'),
  tile(13, '工具箱', '/subpackages/packageForWorkBox/toolbox/main'),
  tile(14, '新手学院', '/subpackages/packageForLearningCenter/home/main'),
]

/** The goods tab has its own menus: a row, and pages with more entries. */
const library = { 8: 'packageForZevo', 1: 'packageForKsZevo' } as Record<number, string>
/**
 * Only level 1 has entries. The library's package depends on the platform: 1 opens
 * `packageForKsZevo`, and a platform without an entry in `library`, such as 10, falls back to
 * `packageForZevo`.
 */
const goodsMenus = (platform: number, level: number) => level === 1
  ? [
      tile(2, '商品库', `/subpackages/${library[platform] ?? 'packageForZevo'}/selection-library/main`),
      showcases(platform),
      tile(10, '带货王', '/subpackages/packageForActivity/activity-sell-king/main?id=8'),
      tile(15, '领取样品', '/subpackages/packageForSample/sample-manage/main'),
      tile(14, '新手学院', '/subpackages/packageForLearningCenter/home/main'),
    ]
  : []

/**
 * `more` is spread last, so it can replace any default, as chip 76 does with `data_type` and
 * `jump_path`. The id also gives the sort order and the target.
 */
const chip = (id: number, resource_type: 1 | 2, content_name: string, more = {}) =>
  ({ id, platform: 8, resource_type, resource_status: 1, sort: id, data_type: 1, target_id: id, jump_path: '', content_name, img_background: `/images/tile/${content_name}.png`, ...more })
/**
 * All six keep platform 8 from `chip`, so a request for another platform gets an empty list.
 */
const chips = [
  chip(71, 1, '年货专场'),
  chip(72, 1, '高佣好物'),
  chip(73, 2, '新品首发'),
  chip(74, 2, '百元以内'),
  chip(75, 2, '达人同款'),
  chip(76, 2, '爆品榜单', { data_type: 4, jump_path: '/subpackages/packageForPromotion/discovery-rank/main' }),
]

/**
 * `takes` around `open` loses nothing: `withFacts` copies the facts of the inner answer before
 * adding its own.
 */
export default {
  'GET /api/developer/v1/config_ad/get_pages': takes({ id: text, 'source?': [1, 2] }, open(({ text }) => slots[text('id')] ?? { list: [] })),
  'POST /api/developer/v1/config_golden/all': takes({ end: 1, page: [1, 2], platform: int, level: [1, 2] }, open(({ number }) => {
    const [platform, level] = [number('platform'), number('level')]
    // The page is decided first, as `goodsMenus` looks at the level itself. Platform 1 with page 2
    // and level 1 gets the five goods entries; page 1 gets the six tiles at level 1 and nothing at
    // level 2.
    return { list: number('page') === 2 ? goodsMenus(platform, level) : level === 1 ? tiles(platform) : [] }
  })),
  'POST /api/developer/v1/config_tile/all': takes({ platform: int }, open(({ number }) => ({ list: chips.filter(({ platform }) => platform === number('platform')) }))),
  'GET /api/douyin_product/v1/pallet/buried_point_event_log': takes({ event: 1 }, () => null),
} satisfies Answers
