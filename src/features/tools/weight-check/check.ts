/*
 * Holds the paths, the share card, the messages and the storage key that the pages of the weight
 * check have in common, and opens the check for an account.
 */
import type { AccountPickerRow } from '@/features/people/shared/picker/account-row'
import { push, redirect } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { shareImage } from '@/settings'

/**
 * Starts with a slash, unlike the routes in pages.ts; both must name the same folder.
 */
const FOLDER = '/subpackages/packageForToolbox/douyin-weight-check/'
export const MAIN_PATH = `${FOLDER}main`
export const RESULT_PATH = `${FOLDER}result`
export const shareCard = { title: '邀请你使用查权重神器～', path: MAIN_PATH, imageUrl: shareImage }
export const BUSY = '当前用户访问火爆，请稍后重试～'
export const TOO_LONG = '网络连接异常，请检查网络后重试'

/**
 * The id travels as text, so one of 64 bits keeps its digits.
 */
const loadingPath = ({ author_id, avatar }: AccountPickerRow) => `${FOLDER}loading?${buildQuery({ authorId: author_id, avatarUrl: avatar })}`
export const openCheck = (account: AccountPickerRow) => push(loadingPath(account))
export const checkInstead = (account: AccountPickerRow) => redirect(loadingPath(account))

/** Stores the report for the result page. */
export const REPORT_KEY = 'douyin-weight-check-result'
