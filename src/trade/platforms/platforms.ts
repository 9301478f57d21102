/** The outside platforms, with the numbers that all APIs and page queries use. */
export enum PlatformId {
  KUAISHOU = 1,
  DOUYIN = 8,
  TAOBAO = 9,
  WEIXIN = 10,
  XIAOHONGSHU = 11,
  BILIBILI = 12,
  WEIXINSHIPINHAO = 13,
}

export const platformTypes = [
  { id: PlatformId.DOUYIN, type: 'douyin' },
  { id: PlatformId.KUAISHOU, type: 'kuaishou' },
  { id: PlatformId.TAOBAO, type: 'taobao' },
  { id: PlatformId.WEIXIN, type: 'weixin' },
  { id: PlatformId.XIAOHONGSHU, type: 'xiaohongshu' },
  { id: PlatformId.BILIBILI, type: 'bilibili' },
  { id: PlatformId.WEIXINSHIPINHAO, type: 'weixinshipinhao' },
] as const
