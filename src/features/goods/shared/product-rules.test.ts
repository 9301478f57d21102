/*
 * Checks the functions that turn a product's raw fields into prices, labels, hints and links,
 * mostly as tables of input and expected result. No page or back end is needed, and the tests
 * don't depend on each other. The rows mark the edges of each rule: missing fields, equal or
 * reversed limits, and numbers sent as text. Prices and rewards are in hundredths of a yuan, the
 * gain from an upgrade in millionths.
 */
import { expect, test } from 'vitest'
import { arrivalOf, detailSharePath } from '@/features/goods/detail/arrival'
import { axisText } from '@/features/goods/detail/cards/promotion-chart'
import { logRowText, operationFilters, sceneId } from '@/features/goods/detail/operations/operations'
import { upgradeHintText } from '@/features/goods/detail/upgrade-hint'
import { audienceTags, campaignDaysLeft, campaignReward, displayPrice, durationText, gradedScore, hotCount, isScarce, materialIdOf, sampleThreshold, strikePrice } from './product-rules'

// The coupon price is paid unless it is missing or negative. The normal price is struck through
// only if it is higher: 5990 with a coupon price of 4990 shows both, while 4990 with 4990 shows
// one.
test.each([
  [{}, 0, 0],
  [{ price: 5990 }, 5990, 0],
  [{ price: 5990, coupon_price: '4990' }, 4990, 5990],
  [{ price: '5990', coupon_price: 4990 }, 4990, 5990],
  [{ price: 4990, coupon_price: 4990 }, 4990, 0],
  [{ price: 5990, coupon_price: 6990 }, 6990, 0],
  [{ price: 5990, coupon_price: -100 }, 5990, 0],
])('%j costs %i, and %i struck through', (goods, paid, struck) => {
  expect([displayPrice(goods), strikePrice(goods)]).toEqual([paid, struck])
})

// "起" appears only if the highest reward is above the lowest. Limits the wrong way round give the
// smaller one alone, and decimals show only if needed: 500 is "5元", 150 is "1.50元".
test.each([
  [{}, '--'],
  [{ min_campaign_price: 500, max_campaign_price: 1000 }, '5元起'],
  [{ max_campaign_price: 1000 }, '10元'],
  [{ min_campaign_price: 1000, max_campaign_price: 500 }, '5元'],
  [{ min_campaign_price: 150 }, '1.50元'],
])('the campaign %j pays %s', (campaign, text) => {
  expect(campaignReward(campaign)).toBe(text)
})

test('the time left of a campaign is rounded up to days; some never end', () => {
  const now = 1_700_000_000_000
  // `end_time` is in seconds but `now` in milliseconds. 36 hours are 1.5 days and give 2; 0.01
  // hours are 36 seconds and still give 1.
  const inHours = (hours: number) => campaignDaysLeft({ end_time: now / 1000 + hours * 3600 }, now)
  expect([inHours(36), inHours(0.01), inHours(-5), campaignDaysLeft({}, now)]).toEqual([2, 1, 0, undefined])
})

// The limit itself counts as short: 10 does, 11 doesn't. A missing stock counts as none, and a
// missing `is_unlimited` as limited.
test.each([
  [{ is_unlimited: 0, stock: 10 }, true],
  [{ is_unlimited: 0, stock: 11 }, false],
  [{ is_unlimited: 1, stock: 0 }, false],
  [{ is_unlimited: 1 }, false],
  [{ stock: 10 }, true],
  [{}, true],
])('with %j the stock is short: %s', (goods, expected) => {
  expect(isScarce(goods, 10)).toBe(expected)
})

test('texts of a product', () => {
  expect(sampleThreshold({ author_level_threshold: 3, fans_threshold: 1000 })).toBe('达人等级 ≥LV3；粉丝 ≥1000')
  expect(sampleThreshold({})).toBe('无门槛要求')
  expect(audienceTags({ gender_max: ['女性'], age_max: ['24-30', '31-40'], province_max: [], city_max: ['杭州', '成都'] })).toEqual(['女性', '24-30/31-40岁', '杭州、成都'])
  // Hours appear only above 3600 seconds, so exactly one hour is still "60:00".
  expect([5, 75, 3600, 3661, 3725].map(durationText)).toEqual(['00:05', '01:15', '60:00', '01:01:01', '01:02:05'])
  expect([9999, 12_345, 250_000_000, Number.NaN].map(hotCount)).toEqual(['9999', '1.23w', '2.50亿', '--'])
  expect([12, 1500, 15_000, 20_000].map(axisText)).toEqual(['12', '1.5k', '1.5w', '2w'])
  // The sign of the gap decides the label. A missing gap counts as 0, but one that is not a number
  // gives no label.
  expect([0, -0.5, 2, undefined, Number.NaN].map(gap => gradedScore('', 485, gap).label)).toEqual(['中', '低', '高', '中', undefined])
  expect(gradedScore('商品体验', Number.NaN, 0)).toEqual({ title: '商品体验', score: '--' })
  expect([{}, { material_tag_list: 'none' }, { material_tag_list: [] }, { material_tag_list: [{ material_id: '7' }] }].map(materialIdOf)).toEqual([0, 0, 0, 7])
})

/**
 * 12345678 millionths are 12.345678 yuan, shown as 12.35.
 */
const opportunity = { activity_goods_id: '1', known: true, has_higher_commission: true, display_amount_known: true, has_same_commission_reward: false, commission_diff_display_amount_micros: '12345678', author_list: [] }
// Each row changes some fields of `opportunity`. 15000000000 is 15000 yuan, hence "1.5w"; 4999 is
// less than half a hundredth of a yuan, too little for a hint.
test.each([
  [{}, '部分账号升级后多赚 ¥12.35'],
  [{ commission_diff_display_amount_micros: '15000000000' }, '部分账号升级后多赚 ¥1.5w'],
  [{ commission_diff_display_amount_micros: '4999' }, ''],
  [{ display_amount_known: false }, ''],
  [{ has_higher_commission: false, has_same_commission_reward: true }, '部分账号升级后领金币'],
  [{ known: false }, ''],
])('an upgrade with %j is hinted at by "%s"', (more, text) => {
  expect(upgradeHintText({ ...opportunity, ...more })).toBe(text)
})

test('the sharer and the product come from a scanned code, else from the query', () => {
  // The scene decodes to "x;5;410;7": sharer, product and channel follow the first part. With a
  // scene, `share` and `product_id` from the query are ignored.
  expect(arrivalOf({ scene: 'x%3B5%3B410%3B7', share: '1', product_id: '3' })).toMatchObject({ shareId: '5', activityGoodsId: '410', channel: '7', userId: '', isShare: false, productId: '', isScanned: true })
  // A list type that isn't known becomes empty instead of being passed on.
  expect(arrivalOf({ activity_goods_id: '410', share: 'true', sharecode: 'ab', source_list_type: 'nonsense', promotion_trend: '1' }))
    .toMatchObject({ activityGoodsId: '410', isShare: true, otherSharecode: 'ab', sourceListType: '', openPromotionTrend: true, isScanned: false })
  // The empty invitation code is left out of the path.
  expect(detailSharePath({ activityGoodsId: '410', productId: 3, sharecode: 'ab', invitationCode: '' }))
    .toBe('subpackages/packageForRank/selection-detail/main?share=true&activity_goods_id=410&product_id=3&sharecode=ab')
})

test('the log has a name for each kind of task', () => {
  expect(operationFilters.map(({ name }) => name)).toEqual(['不限', '添加橱窗', '自动升级', '手动升级', '商品置顶', '商品删除', '手动加选品车'])
  expect(logRowText({ operation: 4, status: 2 })).toEqual({ title: '手动商品置顶操作', tag: '已完成', sentence: '已完成手动商品置顶操作，点击查看明细' })
  // The scene is encoded twice here, so it must be decoded until the semicolons between its parts
  // show.
  expect(sceneId(encodeURIComponent(encodeURIComponent('a=1;id=88;b=2')))).toBe('88')
})
