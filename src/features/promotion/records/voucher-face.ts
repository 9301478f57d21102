import type { State } from '../codes'
import type { PromotionVoucher } from '../vouchers'
import type { RecordBook } from '../web-records'
import { keywordWarnings, ProjectSource, PromotionType, RISK_CONTROL, VoucherApplyStatus, voucherStates } from '../codes'
import { canRefillRecord, getRefillBlockReason } from '../fanqie'
import { formatTimestamp } from '../times'
import { bookKeywordEnd, formatDouyinAccountText, getRecordBookInfo, isDouyinAccountRecord, isQfyWebBookRecord } from '../web-records'

/** The data on a voucher's card. */
interface VoucherFace {
  /** The voucher is a code of the outside task platform. */
  isCode: boolean
  title: string
  kind: string
  state: State
  /** A present or coming problem of the voucher. */
  warning: string
  facts: readonly (readonly [label: string, value: string])[]
  book?: RecordBook
  article: string
  /** The card shows how many works were reported. */
  counts: boolean
  /** Works may be reported now. */
  isOpen: boolean
  /** Why its 番茄 account doesn't allow works to be reported. */
  blocked: string
  /** Why it was refused. */
  refusal: string
}

const FOREVER = '长期有效'
const hasBooks = [ProjectSource.FANQIE, ProjectSource.QIMAO]

function bookOf(voucher: PromotionVoucher, isWebBook: boolean): RecordBook | undefined {
  const book = isWebBook
    ? getRecordBookInfo(voucher)
    : hasBooks.includes(voucher.p_from) ? { name: voucher.push_content, author: voucher.author, id: voucher.book_id } : undefined
  return book && (book.name || book.id) ? book : undefined
}

/** `webPlatformId`: the platform of the project, for vouchers that don't name it. */
export function voucherFace(voucher: PromotionVoucher, webPlatformId?: unknown): VoucherFace {
  const { apply_code, apply_status, p_from, account, created_at, review_at, remark, status } = voucher
  const isCode = voucher.promotion_type === PromotionType.CODE
  const isAccount = !isCode && isDouyinAccountRecord(voucher, webPlatformId)
  const isWebBook = !isCode && isQfyWebBookRecord(voucher, webPlatformId)
  const counts = apply_status === VoucherApplyStatus.ACTIVE || apply_status === VoucherApplyStatus.EXPIRED
  const isRefused = apply_status === VoucherApplyStatus.REJECTED
  const end = isWebBook ? formatTimestamp(bookKeywordEnd(voucher)) : isCode || p_from === ProjectSource.ZHIHU ? FOREVER : formatTimestamp(voucher.expiration_date)

  return {
    isCode,
    title: (isAccount && formatDouyinAccountText(voucher)) || apply_code || '--',
    kind: isCode ? '推广码' : isAccount ? '账号' : voucher.promotion_type === PromotionType.DISPLAY ? '展示归因' : '关键词',
    state: voucherStates[apply_status] ?? { text: isCode ? '其他' : '--' },
    warning: isCode ? status === RISK_CONTROL ? '风控中' : '' : (hasBooks.includes(p_from) && keywordWarnings[status]) || '',
    facts: [
      ...isCode ? [['账号昵称', account.account_name || '--'], ['账号ID', account.account_id]] as const : [],
      ['创建时间', formatTimestamp(created_at)],
      ...counts ? [['预计过期时间', end]] as const : [],
      ...isRefused ? [['审核时间', formatTimestamp(review_at)]] as const : [],
    ],
    book: isCode ? undefined : bookOf(voucher, isWebBook),
    article: !isCode && !isWebBook && p_from === ProjectSource.ZHIHU ? voucher.push_content : '',
    counts,
    isOpen: apply_status === VoucherApplyStatus.ACTIVE && canRefillRecord(voucher),
    blocked: getRefillBlockReason(voucher),
    refusal: isRefused ? remark : '',
  }
}
