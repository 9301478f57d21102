/** The codes that the traffic business's back end sends. */

/** The source of a project: `p_from`. */
export enum ProjectSource {
  OTHER = 1,
  /** 任推邦, an outside platform for tasks: its vouchers are codes, those of all others are keywords. */
  RENTOUBAN = 2,
  FANQIE = 3,
  ZHIHU = 4,
  QIMAO = 5,
}

/** The platforms that promoters publish on. The numbers differ from `PlatformId`. */
export enum PromotionPlatform {
  DOUYIN = 1,
  KUAISHOU = 2,
  WEIXINSHIPINHAO = 3,
  XIAOHONGSHU = 4,
  BILIBILI = 5,
  QQ = 6,
  WEIBO = 7,
}

export const promotionPlatformOptions: readonly { id: PromotionPlatform, name: string }[] = [
  { id: PromotionPlatform.DOUYIN, name: '抖音' },
  { id: PromotionPlatform.KUAISHOU, name: '快手' },
  { id: PromotionPlatform.WEIXINSHIPINHAO, name: '微信视频号' },
  { id: PromotionPlatform.XIAOHONGSHU, name: '小红书' },
  { id: PromotionPlatform.BILIBILI, name: '哔哩哔哩' },
  { id: PromotionPlatform.QQ, name: 'QQ' },
  { id: PromotionPlatform.WEIBO, name: '微博' },
]

export const getPromotionPlatformName = (id: unknown): string =>
  promotionPlatformOptions.find(platform => platform.id === Number(id))?.name ?? '--'

/** Whether a voucher can be used now: `apply_status`. */
export enum VoucherApplyStatus {
  PENDING = 1,
  REJECTED = 2,
  ACTIVE = 3,
  EXPIRED = 4,
}

/** In the order of their tabs; 0 is no filter. */
export const voucherApplyStatuses = [
  { label: '全部', value: 0 },
  { label: '待审核', value: VoucherApplyStatus.PENDING },
  { label: '生效中', value: VoucherApplyStatus.ACTIVE },
  { label: '不通过', value: VoucherApplyStatus.REJECTED },
  { label: '已失效', value: VoucherApplyStatus.EXPIRED },
]

/** `status` of a voucher that is a code. */
export const RISK_CONTROL = 4
/** `status` of a voucher that is a keyword. */
export const keywordWarnings: Record<number, string> = { 100: '即将失效', 5: '强制失效' }

/** The kind of a voucher: `promotion_type`. */
export enum PromotionType {
  CODE = 1,
  DISPLAY = 3,
}

/** The colour of a state. */
export type Tone = 'pending' | 'active' | 'rejected'
export interface State { text: string, tone?: Tone }
const pending = (text: string): State => ({ text, tone: 'pending' })
const active = (text: string): State => ({ text, tone: 'active' })
const rejected = (text: string): State => ({ text, tone: 'rejected' })

export const voucherStates: Readonly<Record<number, State>> = {
  [VoucherApplyStatus.PENDING]: pending('待审核'),
  [VoucherApplyStatus.REJECTED]: rejected('不通过'),
  [VoucherApplyStatus.ACTIVE]: active('生效中'),
  [VoucherApplyStatus.EXPIRED]: { text: '已失效' },
}

/** States of reported works. Each source has its own names for the same three numbers. */
export const refillStates = {
  code: { 1: pending('待审核'), 2: active('已通过'), 3: rejected('不通过') },
  zhihu: { 1: pending('审核中'), 2: active('生效中'), 3: rejected('不通过') },
  keyword: { 1: pending('未提交'), 2: active('提交成功'), 3: rejected('提交失败') },
} satisfies Record<string, Readonly<Record<number, State>>>
