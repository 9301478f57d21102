import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** False: nothing was left to claim. The same id is sent again after a failure, so that no ad counts twice. */
export const claimFreeClip = async (claim_id: string): Promise<boolean> => (await requestV3({
  url: '/api/slice/v1/free_quota/claim',
  method: 'POST',
  payload: { claim_id },
  ignoreDefaultErrorToast: true,
  read: record({ granted_ok: flag }),
})).granted_ok

export const reportVisit = () =>
  requestV3({ url: '/api/slice/v1/compose_company/report_visit', method: 'POST', payload: { visit_channel: 1 }, ignoreDefaultErrorToast: true })

const caseVideo = record({ id: text, title: text, cover_url: text, video_url: text, duration_sec: number })
export type ComposeCaseVideo = Read<typeof caseVideo>

export const listCaseVideos = () => requestV3({
  url: '/api/slice/v1/compose_case_video/list',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(caseVideo) }),
})
