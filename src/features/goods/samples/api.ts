/*
 * Requests around sample applications: totals, lists, details, logistics, homework and cancelling.
 * Each `askV2` call comes with a reader that describes the expected data, and some functions
 * unwrap the inner list for their callers. Cancelling goes through `requestV2` instead, and its
 * callers have to look at the code themselves.
 */
import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'
import { sampleApplication } from './sample'

/**
 * Shared by the v1 paths only; the v2 and v3 paths are written out.
 */
const area = '/zevo/v1/compass_sample_apply'

const statusTab = record({
  status: text,
  status_text: text,
  /** The number of applications, despite its name. */
  status_code: number,
  child_status: listOf(record({ status: text, status_text: text, child_status_code: text })),
})
/**
 * Derived from the reader, so a field added there appears in the type as well.
 */
export type SampleStatusTab = Read<typeof statusTab>

/**
 * Takes the same keywords as the list, so that the totals can match a search.
 */
export const getSampleStatusTotals = (keywords: string) =>
  askV2({ url: '/zevo/v2/compass_sample_apply/sample_total', payload: { keywords, keywords_type: 'goods' }, read: listOf(statusTab) })

/**
 * The fixed fields come after the spread and therefore win over equal names in `payload`.
 */
export const listSampleApplications = (payload: { child_status: string, page: number, keywords: string }) => askV2({
  url: '/zevo/v3/compass_sample_apply/sample_list',
  payload: { ...payload, page_method: 1, paginate: 10, keywords_type: 'goods' },
  read: record({ list: listOf(sampleApplication), has_more: flag }),
})

export async function getSampleApplyInfo(id: string) {
  // Even a single application arrives in a list. The first entry is used, and an empty list
  // becomes an error, so callers needn't handle undefined.
  const [sample] = await askV2({ url: '/zevo/v2/compass_sample_apply/get_apply_info', payload: { id }, read: listOf(sampleApplication) })
  if (!sample)
    throw new Error('no such application')
  return sample
}

export const getSampleLogisticsInfo = async (apply_no: string) =>
  (await askV2({ url: '/zevo/v2/logistics/get_logistics_info', payload: { apply_no }, read: record({ data: listOf(record({ time: text, description: text })) }) })).data

const video = record({
  aweme_id: text,
  aweme_cover: text,
  aweme_title: text,
  format_digg_count: text,
  author_avatar: text,
  author_name: text,
  format_follower_count: text,
})
/** The videos that were counted as homework. */
export const getSampleAutoOpusDetail = async (apply_id: string) =>
  (await askV2({ url: `${area}/auto_opus_detail`, payload: { apply_id }, read: record({ list: listOf(video) }) })).list

/**
 * Homework handed in by hand and the `unable_opus_detail` answer have the same shape.
 */
const handedIn = record({ content: text, images: listOf(text) })
export const getSampleHandOpusDetail = (apply_id: string) =>
  askV2({ url: `${area}/hand_opus_detail`, payload: { apply_id }, read: handedIn })
export const getSampleUnableOpusDetail = (apply_id: string) =>
  askV2({ url: `${area}/unable_opus_detail`, payload: { apply_id }, read: handedIn })

/** Resolves to the whole answer, because `msg` has the reason of a refusal. */
export const revokeSampleApply = (payload: { apply_id: string, reject_reason: string, reason: string }) =>
  requestV2({ url: `${area}/apply_revoke`, payload, ignoreDefaultErrorToast: true })
