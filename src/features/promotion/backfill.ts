/*
 * Leads from a voucher to the form where its published works are reported, and to the list of
 * works already reported. Opening the form first checks whether the voucher may be reported for,
 * then builds the address by the voucher's type and navigates there. The event tells other parts
 * of the app, by project id, that a report was made.
 */
import type { PromotionVoucher, VoucherProject } from './vouchers'
import { appEvents } from '@/core/events'
import { showToast } from '@/runtime/feedback'
import { push, redirect } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { PromotionType } from './codes'
import { canRefillRecord, fanqieRefillQuery, getRefillBlockReason } from './fanqie'
import { formatTimestamp } from './times'
import { extractRecordFields, fieldsParam, getQfyWebKeywordRecordId, webPlatformOf } from './web-records'

/** Reporting published works for a voucher ("回填"). */
declare module '@/core/events' {
  interface AppEvents {
    /** Works were reported for a voucher of this project. */
    'packageForPromotion:backfillSubmitSuccess': { projectId: string }
  }
}
export const BACKFILL_SUBMIT_SUCCESS = 'packageForPromotion:backfillSubmitSuccess'
export const tellBackfilled = (projectId: string): void => appEvents.emit(BACKFILL_SUBMIT_SUCCESS, { projectId })

/**
 * A prefix: codes complete it with `anchor/main`, the other vouchers with `alias/main`.
 */
const PAGES = '/subpackages/packageForPromotion/submit-backfill-'
const orNothing = (value: string) => value || undefined

/** Codes have a form of their own; all other vouchers share one. */
export function backfillAddress(voucher: PromotionVoucher, detail?: VoucherProject): string {
  const { apply_code, account, review_at, project: own } = voucher
  // Later spreads win, so fields of the loaded detail override the voucher's own copy of the
  // project and its `p_from`.
  const project = { ...own, p_from: voucher.p_from, ...detail?.project }
  if (voucher.promotion_type === PromotionType.CODE) {
    // The detail's shelf time comes first, then the voucher's own; with neither, `time` is an
    // empty string.
    const shelved = detail?.vqr_shelf_at || own.vqr_shelf_at
    return `${PAGES}anchor/main?${buildQuery({
      time: shelved ? formatTimestamp(shelved, 'YYYY-MM-DD') : '',
      id: project.id,
      rtbId: project.rtb_pid,
      pCode: apply_code,
      platform: account.platform,
      accountId: account.account_id,
    })}`
  }
  const query = buildQuery({
    id: project.id,
    keywordName: apply_code,
    keyWordReviewAt: review_at,
    promotePlatform: JSON.stringify(detail?.promote_platform ?? []),
    pFrom: project.p_from,
    keywordRecordId: orNothing(getQfyWebKeywordRecordId(voucher)),
    qfyWebPlatformId: webPlatformOf(project),
    qfyWebApplyContext: orNothing(fieldsParam(extractRecordFields(voucher))),
  })
  // The 番茄 part is empty for other sources or when its ids are missing; filtering it out avoids a
  // dangling `&`.
  return [`${PAGES}alias/main?${query}`, fanqieRefillQuery(voucher, project.p_from)].filter(Boolean).join('&')
}

/** False when the form can't be opened. When reporting isn't allowed, a toast says why, and the answer is true. */
export async function openBackfill(voucher: PromotionVoucher, detail?: VoucherProject, inPlace = false): Promise<boolean> {
  const source = detail?.project.p_from || voucher.p_from
  // The same source goes to the check and to the reason, so both judge the voucher alike.
  if (!canRefillRecord(voucher, source)) {
    // The reason can be empty although reporting is barred: with account state 1 and `can_refill`
    // false, the general text is shown.
    showToast(getRefillBlockReason(voucher, source) || '当前记录暂不可回填')
    return true
  }
  const { ok } = await (inPlace ? redirect : push)(backfillAddress(voucher, detail))
  return ok
}

/** The works that were reported for a voucher. */
export const reportedWorksAddress = ({ project, p_from, apply_code }: Pick<PromotionVoucher, 'project' | 'p_from' | 'apply_code'>): string =>
  `/subpackages/packageForPromotion/backfill-detail/main?${buildQuery({ id: project.id, pFrom: p_from, keyword: apply_code })}`
