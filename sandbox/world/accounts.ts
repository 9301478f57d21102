import { founder, staff, staffOnBrokerage } from './people'

/** Who links accounts, by the platforms' ids. */
export const platforms = { 1: 'kuaishou', 8: 'douyin', 9: 'taobao', 10: 'weixin', 11: 'xiaohongshu', 12: 'bilibili', 13: 'weixinshipinhao' } as const
export type PlatformId = 1 | 8 | 9 | 10 | 11 | 12 | 13

export interface Account {
  id: number
  platform: PlatformId
  /** The platform's own id of the account. */
  uid: string
  nickname: string
  followers: number
  /** Whose orders these are. */
  operator: number
  /** Days until the authorisation ends; negative when it has. */
  validDays: number
}

const names: [PlatformId, string, number, number, number][] = [
  [8, '橙子的厨房', 182_400, founder.id, 88],
  [8, '阿布逛好店', 46_210, staff.id, 3],
  [8, '小鹿穿搭笔记', 9_870, staffOnBrokerage.id, 41],
  [8, '旧号备用', 1_204, staff.id, -12],
  [1, '橙子家常菜', 67_300, founder.id, 60],
  [1, '阿布赶大集', 12_050, staff.id, -2],
  [9, '橙子淘好物', 5_300, founder.id, 200],
  [10, '橙子优选视频号', 23_900, founder.id, 25],
  [10, '小鹿的衣橱', 4_410, staffOnBrokerage.id, 1],
  [11, '橙子的便当盒', 15_700, founder.id, 365],
  [12, '橙子慢炖', 2_150, founder.id, 365],
  [13, '橙子优选', 8_020, founder.id, 365],
]

export const accounts: Account[] = names.map(([platform, nickname, followers, operator, validDays], index) => ({
  id: 70_001 + index,
  uid: `${platform}${880_000 + index * 37}`,
  platform,
  nickname,
  followers,
  operator,
  validDays,
}))
