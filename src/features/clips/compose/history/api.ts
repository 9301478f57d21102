/*
 * Asks the back end for clip jobs: a page of the list, the current states of several jobs, or one
 * job in detail. The readers from jobs.ts turn states sent as words or numbers into the same
 * numbers, so callers can compare them with `states`.
 */
import type { ComposeJob } from './jobs'
import { key, listOf, number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { composeJob, composeJobDetail, normalizeComposeJobStatus } from './jobs'

const root = '/api/slice/v1/compose_job'

/** `status` 0: all jobs, 1: jobs in progress. */
export const listJobs = (query: { status: number, page: number }) => requestV3({
  url: `${root}/list`,
  payload: { ...query, page_size: 20 },
  read: record({ list: listOf(composeJob), total: number }),
})

/**
 * Carries just the fields that change while a job runs. No default toast appears on failure, so a
 * caller that wants the user to know has to say it.
 */
export const askStates = (compose_job_ids: ComposeJob['compose_job_id'][]) => requestV3({
  url: `${root}/status_batch`,
  method: 'POST',
  payload: { compose_job_ids },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ compose_job_id: key, status: normalizeComposeJobStatus, success_count: number, failed_count: number })) }),
})

export const getJob = (compose_job_id: string) => requestV3({ url: `${root}/detail`, payload: { compose_job_id }, ignoreDefaultErrorToast: true, read: composeJobDetail })
