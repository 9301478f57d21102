import { founder, staff, staffOnBrokerage, staffWithoutCommission } from './people'

/** The outside platforms: 1 Kuaishou, 8 Douyin, 9 Taobao, 10 WeChat, 11 Xiaohongshu, 12 Bilibili, 13 WeChat Channels. */
export type PlatformId = 1 | 8 | 9 | 10 | 11 | 12 | 13

export interface Account {
  id: number
  platform: PlatformId
  /** The platform's own id of the account. */
  uid: string
  nickname: string
  /** The company's own name for it; often empty. */
  remark: string
  followers: number
  /** The platform's seller level. */
  level: number
  /** The colleague to whom its orders belong; 0: none. */
  operator: number
  /** The former operator, who still sees the account while it has no new one. */
  formerOperator?: number
  /** Days until the authorisation ends; negative when it has ended. */
  validDays: number
}

const rows: [PlatformId, string, number, number, number, string?][] = [
  [8, '橙子的厨房', 182_400, founder.id, 88, '主号'],
  [8, '阿布逛好店', 46_210, staff.id, 3],
  [8, '小鹿穿搭笔记', 9_870, staffOnBrokerage.id, 41],
  [8, '旧号备用', 1_204, staff.id, -12],
  [8, '山茶的收纳课', 22_600, staffWithoutCommission.id, 75],
  [8, '南枝深夜直播间', 318_000, 1010, 56],
  [8, '番茄的小家', 31_450, 1011, 120],
  [8, '禾木家常菜', 88_900, 1012, 15],
  [8, '周末野餐清单', 6_730, 1013, 64],
  [8, '棉花糖试用报告', 14_080, 1014, 2],
  [8, '夜航好物', 52_300, 1015, -1],
  [8, '橙子二号店', 12_760, founder.id, 150],
  [8, '小满穿什么', 3_920, 1019, -20],
  [1, '橙子家常菜', 67_300, founder.id, 60],
  [1, '阿布赶大集', 12_050, staff.id, -2],
  [1, '禾木的灶台', 25_400, 1012, 30],
  [9, '橙子淘好物', 5_300, founder.id, 200],
  [9, '番茄淘好家', 2_140, 1011, -5],
  [10, '橙子优选视频号', 23_900, founder.id, 25, '视频号主号'],
  [10, '小鹿的衣橱', 4_410, staffOnBrokerage.id, 1],
  [10, '南枝说好物', 11_200, 1010, -3],
  [11, '橙子的便当盒', 15_700, founder.id, 365],
  [12, '橙子慢炖', 2_150, founder.id, 365],
  [13, '橙子优选', 8_020, founder.id, 365],
]

export const accounts: Account[] = rows.map(([platform, nickname, followers, operator, validDays, remark = ''], index) => ({
  id: 70_001 + index,
  uid: `${platform}${880_000 + index * 37}`,
  platform,
  nickname,
  remark,
  followers,
  level: Math.min(7, Math.floor(Math.log10(followers)) + 1),
  operator,
  validDays,
}))

/** Taobao counts orders by promotion position, of which an account has several. */
export interface Adzone { id: number, account: number, name: string }
export const adzones: Adzone[] = accounts.filter(account => account.platform === 9).flatMap(account =>
  ['短视频位', '直播位', '社群位'].map((name, index) => ({ id: account.id * 10 + index, account: account.id, name: `${account.nickname}-${name}` })))
