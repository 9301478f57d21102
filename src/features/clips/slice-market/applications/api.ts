/*
 * Sends the requests about slicing applications and reads their answers into the types of
 * `koc-application`. Calls that move an application on carry the state the user saw, and
 * `isStateConflict` recognises the refusal when that state is out of date, so that the caller can
 * load the application again. The list comes in pages, which `listAllKocApplications` joins for
 * callers that need to judge all applications together.
 */
import type { KocApplication } from './koc-application'
import { fields, listOf, number, optional, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { ipTalent } from '../ip-talent'
import { kocApplication, kocApplicationDetail } from './koc-application'

const root = '/api/slice/v1/koc_application'

export const listKocApplications = (payload: { page: number, page_size: number }) =>
  requestV3({ url: `${root}/list`, payload, read: record({ list: listOf(kocApplication), total: optional(number) }) })

export const getKocApplicationDetail = (applicationId: string) =>
  requestV3({ url: `${root}/detail`, payload: { application_id: applicationId }, read: kocApplicationDetail })

export interface KocSampleVideo {
  url: string
  mime: 'video/mp4' | 'video/quicktime' | ''
  /**
   * Whole seconds: `uploadSample` passes on the length already rounded.
   */
  duration_sec: number
  /** A text of digits. */
  size_bytes: string
}
interface NewApplication {
  author_id: string
  master_author_id: string
  phone: string
  wechat_id: string
  settle_image_url: string
  sample_video: KocSampleVideo
  /** The applicant's inviter: a channel, or … */
  channel_id?: string
  promotion_slot_id?: string
}
/** Shows no error by itself: the caller does. */
export const createKocApplication = (payload: NewApplication) =>
  requestV3({ url: `${root}/create`, method: 'POST', payload, ignoreDefaultErrorToast: true, read: kocApplicationDetail })

/** `expected_state`: the state that the user saw; the back end refuses the request when the state has changed. */
export const submitKocIntent = (payload: { application_id: string, master_author_id: string, expected_state: number }) =>
  requestV3({ url: `${root}/intent`, method: 'POST', payload })

/**
 * Changes the streamer while the application is still under review. The state stays the same then,
 * so the streamer the user saw is sent as well to reveal an edit made in between.
 */
export const reviewKocIntentIp = (payload: { application_id: string, master_author_id: string, expected_state: number, expected_master_author_id: string }) =>
  requestV3({ url: `${root}/review_ip`, method: 'PUT', payload })

export const submitKocFourPiece = (payload: { application_id: string, expected_state: number }) =>
  requestV3({ url: `${root}/four_piece`, method: 'POST', payload, read: kocApplicationDetail })

export const ackKocMentorNotice = (applicationId: string) =>
  requestV3({ url: `${root}/mentor_notice_ack`, method: 'POST', payload: { application_id: applicationId } })

/** IPs that suit an application. */
export const listKocIpRecommendations = ({ keyword, ...payload }: { apply_id: string, keyword: string, page: number, page_size: number }) => requestV3({
  url: `${root}/ip_recommendations`,
  payload: { scene: 2, ...payload, ...keyword && { keyword } },
  read: record({ ip_author_list: listOf(ipTalent) }),
})

/**
 * The loop below takes a page with fewer rows than this for the last one, so the back end must be
 * willing to send this many at once.
 */
const MOST = 100

/** All of the user's applications. */
export async function listAllKocApplications(): Promise<KocApplication[]> {
  const all: KocApplication[] = []
  // Pages are asked for one after another, as only the answer tells whether there is a next one.
  // 250 applications take three requests, with 100, 100 and 50 rows.
  for (let page = 1; ; page++) {
    const { list, total } = await listKocApplications({ page, page_size: MOST })
    all.push(...list)
    // `total` may be absent. Then 200 applications need a third, empty page to end the loop; with
    // a total of 200 it ends after the second.
    if (list.length < MOST || (total !== undefined && all.length >= total))
      return all
  }
}

/** The application was changed elsewhere since the user saw it. */
export function isStateConflict(failure: unknown): boolean {
  // Anything can be thrown, and `typeof null` is 'object' too, so both are ruled out before the
  // fields are read.
  if (typeof failure !== 'object' || !failure)
    return false
  const { statusCode, data } = failure as { statusCode?: number, data?: unknown }
  // The conflict shows either in the HTTP status or as a reason in the body of the answer.
  return statusCode === 409 || (typeof data === 'object' && data !== null && fields(data).reason === 'KOC_APPLICATION_STATE_CONFLICT')
}
