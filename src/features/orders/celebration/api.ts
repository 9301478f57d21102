import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { readReport } from './shared-report'

/** Games around the day's sales: a report that brings luck, a firecracker, a tree of wishes. */
const url = (name: string) => `/api/user/v1/activity/${name}`
const post = (name: string, payload: object = {}) => ({ url: url(name), method: 'POST', payload } as const)

/** The content of a report, found by the key in its picture. */
export const decodeShareParams = async (key: string) => {
  const { params } = await requestV3({ url: url('params_decode'), payload: { key }, ignoreDefaultErrorToast: true, read: record({ params: text }) })
  return readReport(JSON.parse(params || '{}'))
}

export const addFireworkHelp = (company_id: string) => requestV3({ ...post('add_firework_help', { company_id }), ignoreDefaultErrorToast: true })

// --- The tree ---------------------------------------------------------------------------------

const wishingTree = record({ water_times: number, has_wished: flag, has_watered: flag })
export const getWishingTree = () => requestV3({ url: url('get_wishing_tree'), read: wishingTree })
/** How often friends have watered it today. */
export const getWishTreeInfo = () => requestV3({ ...post('wish_tree_info'), ignoreDefaultErrorToast: true, read: record({ today_water_times: number }) })
export const waterWishTree = (payload: { openid: string, company_id: string | number }) => requestV3({ ...post('wish_tree_water', payload), ignoreDefaultErrorToast: true })

const rankedTree = record({ avatar: text, company_name: text, water_times: number })
export type RankedTree = Read<typeof rankedTree>
/** Sorted, the best first. */
export const getWishTreeWaterList = () => requestV3({ ...post('wish_tree_water_list'), read: record({ list: listOf(rankedTree) }) })

/** The code of a wish that is refused for its words. */
export const IMPROPER_WISH = 210601
export const submitWish = (payload: { openid: string, wish: string }) => requestV3({ ...post('submit_wish', payload), ignoreDefaultErrorToast: true })

const wish = record({ content: text, date: text })
export type Wish = Read<typeof wish>
export const getWishList = (cursor = '') => requestV3({ ...post('get_wish_list', { cursor }), read: record({ list: listOf(wish), next_cursor: text }) })

const passingWish = record({ img: text, content: text })
export type PassingWish = Read<typeof passingWish>
export const getWishMarquee = () =>
  requestV3({ url: url('get_wish_marquee'), ignoreDefaultErrorToast: true, read: record({ list: listOf(passingWish) }) })

/** Coins that were taken, and when, in Unix seconds. */
export const getScoreList = () => requestV3({ ...post('get_score_list'), read: record({ list: listOf(record({ scene_id: number, finish_time: number })) }) })
export const uploadScore = (scene_id: number) => requestV3(post('upload_score', { scene_id }))
