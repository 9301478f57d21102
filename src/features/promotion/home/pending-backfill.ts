/*
 * Looks up the project and the voucher of a reminder together, then opens the reporting form or
 * hands over to the caller's fallback.
 */
import { guarded } from '@/core/requests/guarded'
import { stayingOn } from '@/runtime/navigation'
import { openBackfill } from '../backfill'
import { VoucherApplyStatus } from '../codes'
import { getApplyCodeList, getVoucherProject } from '../vouchers'
import { REMINDED } from './home-model'

interface Reminder { projectId: string, recordId: string, /** Unix seconds. */ snapshotAt: number }

/** Opens the reporting form of the voucher that a reminder is about; calls `otherwise` when that voucher isn't found. */
export const usePendingBackfill = (otherwise: () => void) => guarded(async ({ projectId, recordId, snapshotAt }: Reminder) => {
  // Taken before the requests: a late answer mustn't open anything once the user has left.
  const isHere = stayingOn()
  const found = await Promise.all([
    getVoucherProject(projectId),
    getApplyCodeList({ cursor: '', vqr_pid: projectId, apply_status: VoucherApplyStatus.ACTIVE, has_refill: 2, reviewed: [(snapshotAt - REMINDED) * 1000, snapshotAt * 1000] }),
  ]).catch(() => undefined)
  if (!isHere())
    return
  // A failed request looks like an empty list and ends in `otherwise`.
  const [project, { list, next_cursor }] = found ?? [undefined, { list: [], next_cursor: '' }]
  // Without a matching id, a voucher is taken only if it is the sole one and no further page
  // exists.
  const voucher = list.find(({ record_id }) => String(record_id) === recordId) ?? (list.length === 1 && !next_cursor ? list[0] : undefined)
  if (!project?.project.id || !voucher || !await openBackfill(voucher, project))
    otherwise()
})
