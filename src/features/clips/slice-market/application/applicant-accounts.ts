/*
 * Lists the user's Douyin accounts as rows for the picker, each with the label of its earlier
 * application, and tells which of them are free to apply.
 */
import type { AccountPickerRow } from '@/features/people/shared/picker/account-row'
import type { DouyinAccount } from '@/trade/accounts/accounts'
import { accountRow, completable } from '@/features/people/shared/picker/account-row'
import { listJingxuanAccounts } from '@/trade/accounts/accounts'
import { KocApplicationState as State } from '../applications/koc-application'

/** A Douyin account of the user, and why it can't apply as a slicer's. */
export interface ApplicantAccount extends AccountPickerRow {
  /** The state of its earlier application; empty when the account is free to apply. */
  slicing?: string
}

const BY_OTHERS = 2
const statuses: Record<number, string> = {
  [State.WAIT_COMBINED_AUDIT]: '待审核',
  [State.BOUND]: '已绑定',
  [State.WAIT_BIND]: '待绑定',
  [State.WAIT_ACCOUNT_BIND]: '待绑定',
  [State.WAIT_SETTLEMENT_BIND]: '待绑定',
  [State.WAIT_UNBIND]: '待确认解绑',
}

/**
 * An account that isn't a slicer's has no label and stays free. For the others a state without a
 * text in the table, such as COOPERATED, still gives 已申请, because an empty label would make the
 * account selectable. WAIT_BIND has two texts, depending on `koc_auth_type`.
 */
function slicingOf({ is_koc, koc_status = 0, koc_auth_type }: DouyinAccount): string | undefined {
  if (!is_koc)
    return
  return koc_status === State.WAIT_BIND && koc_auth_type === BY_OTHERS ? '审核通过' : statuses[koc_status] ?? '已申请'
}

export async function listApplicantAccounts(page: number): Promise<{ list: ApplicantAccount[], total: number }> {
  const { list, total } = await listJingxuanAccounts({ page, is_koc_list: '1' })
  return {
    list: list.map(account => ({ ...completable(accountRow(account)), note: account.quota_desc, slicing: slicingOf(account) })),
    total,
  }
}

/**
 * `obstacle` comes with the picker row, `slicing` from the earlier application; either one blocks
 * the account.
 */
export const isFree = ({ obstacle, slicing }: ApplicantAccount): boolean => !obstacle && !slicing
