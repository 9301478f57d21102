/** Why a product is suggested for removal from a showcase. */
export enum CleanSuggestReason { Unspecified = 0, NoOrder90D = 1, InvalidStoreProduct = 2, NoOrder30D = 3 }

export const cleanSuggestReasonOptions = [
  { label: '橱窗失效商品', reasonText: '橱窗商品失效', value: CleanSuggestReason.InvalidStoreProduct },
  { label: '近1月0销量商品', reasonText: '添加时间超过1个月且近1个月0出单', value: CleanSuggestReason.NoOrder30D },
  { label: '近3月0销量商品', reasonText: '添加时间超过3个月且近3个月0出单', value: CleanSuggestReason.NoOrder90D },
]

/**
 * Upper-case names without the prefix, which is the form `findCleanSuggestReason` brings its input
 * into before the lookup.
 */
const reasonNames: Record<string, CleanSuggestReason> = {
  NO_ORDER_90D: CleanSuggestReason.NoOrder90D,
  INVALID_STORE_PRODUCT: CleanSuggestReason.InvalidStoreProduct,
  NO_ORDER_30D: CleanSuggestReason.NoOrder30D,
}

/** Finds a reason by its number or its name; the name's prefix is optional. */
export function findCleanSuggestReason(value: number | string) {
  // Upper-casing comes first because the prefix pattern is in capitals:
  // `clean_suggest_reason_no_order_30d` becomes `NO_ORDER_30D` and gives 3. The text `3` is no
  // name, so `Number` turns it into 3.
  const reason = reasonNames[String(value).toUpperCase().replace(/^CLEAN_SUGGEST_REASON_/, '')] ?? Number(value)
  // Unknown names have become NaN, which equals nothing, and `Unspecified` has no option, so both
  // give undefined.
  return cleanSuggestReasonOptions.find(option => option.value === reason)
}

export const cleanFailureTexts: Record<string, string> = {
  auth_expired: '账号授权失效',
  directed_product: '定向商品不可清理',
  task_running: '商品清理中',
  already_cleaned: '商品已清理成功',
  backend_failed: '服务处理失败',
}

type Counts<Name extends string> = Partial<Record<Name, number | string>>

/**
 * Missing counts become 0 and numeric texts become numbers; a text that isn't numeric gives NaN.
 */
export function normalizeCleanFailure(overview: Counts<'failed_count' | 'failed_account_count' | 'suggest_product_count' | 'detected_at' | 'failed_task_type'> = {}) {
  return {
    failCount: Number(overview.failed_count ?? 0),
    accountCount: Number(overview.failed_account_count ?? 0),
    productTotal: Number(overview.suggest_product_count ?? 0),
    /** Unix seconds. */
    cleanDate: Number(overview.detected_at ?? 0),
    failedTaskType: Number(overview.failed_task_type ?? 0),
  }
}

/**
 * Tests the higher limit first, or 120 would show as `50+`. 49 stays `49`, and 50 to 99 give
 * `50+`.
 */
export const formatCountBucket = (count: number | string = 0): string =>
  Number(count) >= 100 ? '100+' : Number(count) >= 50 ? '50+' : String(Number(count))

/**
 * An id of 0 counts as missing, so `user_id` is used next. Users with neither id share one key per
 * kind and company.
 */
export const zombieGuideStorageKey = (user: { id?: number, user_id?: string, company_id?: number }, kind: string): string =>
  `shopwindow-zombie-home-guide-${kind}-${user.company_id || 0}-${user.id || user.user_id || 'anonymous'}`
