import type { CleanSuggestReason } from './clean-suggestions'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Accounts whose showcase is full. */
export const getCompanyCleanStatus = () => requestV3({
  url: '/api/store/v1/store/company_clean_status',
  ignoreDefaultErrorToast: true,
  read: record({ author_ids: listOf(text) }),
})

/** Tasks of the last seven days that failed because a showcase was full. `failed_task_type`: 1 upgrades, 2 additions. */
export const getCleanSuggestOverview = () => requestV3({
  url: '/api/store/v1/store/clean_suggest_overview',
  ignoreDefaultErrorToast: true,
  read: record({
    failed_task_type: number,
    failed_count: number,
    failed_account_count: number,
    suggest_product_count: number,
    auto_release_status: number,
    /** Unix seconds. */
    detected_at: number,
  }),
})

/** An empty list of accounts means all accounts. */
interface Suggestions { author_id: string[], clean_reason: CleanSuggestReason }

export const getCleanSuggestProductTotal = (payload: Suggestions) => requestV3({
  url: '/api/store/v1/store/clean_suggest_product_total',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ total: number }),
})

/** Removes single suggestions (mode 1) or all that match (mode 2). Starts one showcase task for each account. */
export const submitCleanSuggestTask = (payload: { clean_mode: 1, snapshot_id: string[] } | { clean_mode: 2 } & Suggestions) => requestV3({
  url: '/api/store/v1/store/submit_clean_suggest_task',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ task_ids: listOf(text) }),
})
