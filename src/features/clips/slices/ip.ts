/*
 * Picks the name and picture to show, preferring `author_info`; empty strings are passed over too.
 */
import type { CompanyIpAuthor } from './api'

export const ipName = (ip: CompanyIpAuthor): string => ip.author_info.nickname || ip.nickname || '--'
export const ipAvatar = (ip: CompanyIpAuthor): string => ip.author_info.avatar || ip.avatar
