import { ShoppingSortType, ShoppingType } from '@/trade/coins/points'

/** `isCanBuy`: only goods that the user has enough coins for. */
export const noFilter = { type: ShoppingType.All, sort_type: ShoppingSortType.Default, isCanBuy: false }

export const goodsTypes = [
  { name: '全部分类', value: ShoppingType.All },
  { name: '实物商品', value: ShoppingType.Physical },
  { name: '虚拟商品', value: ShoppingType.Virtual },
  { name: '兑换现金', value: ShoppingType.Money },
  { name: '课程商品', value: ShoppingType.Course },
]

export const sortKeys = [
  { label: '金币排序', up: ShoppingSortType.PointAsc, down: ShoppingSortType.PointDesc },
  { label: '热门兑换', up: ShoppingSortType.HotAsc, down: ShoppingSortType.HotDesc },
]

/** Each tap goes on from ascending to descending to the default order. */
export const sortAfterTap = (current: ShoppingSortType, { up, down }: typeof sortKeys[number]): ShoppingSortType =>
  current === up ? down : current === down ? ShoppingSortType.Default : up
