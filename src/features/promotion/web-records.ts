import { ProjectSource } from './codes'
import { getKeywordExpireTime } from './times'

/**
 * Some 知乎 projects are served by web platforms of their own, whose records have many names for the same value: in the
 * record itself, in its `fields`, its `account` or its `project`.
 */
export type LooseRecord = Readonly<Record<string, unknown>>

/** The platforms; a project names its own as `rtb_pid`. Those with books share the catalogue of 番茄, by content source. */
export const qfyWebBookContentSource: Readonly<Record<number, number>> = { 5: 2, 10: 3 }
const douyinPlatforms = [902, 907]

export const isQfyWebBookPlatform = (id: unknown): boolean => Number(id) in qfyWebBookContentSource
/** Its works are identified by their Douyin account, not by a keyword. */
export const isQfyWebDouyinPlatform = (id: unknown): boolean => douyinPlatforms.includes(Number(id))
export const isQfyWebPlatform = (id: unknown): boolean => isQfyWebBookPlatform(id) || isQfyWebDouyinPlatform(id)
/** Whether a web platform serves the project. `p_from` is needed: projects of other sources may have the same `rtb_pid`. */
export const isWebProject = ({ p_from, rtb_pid }: { p_from: number, rtb_pid: string }): boolean => p_from === ProjectSource.ZHIHU && isQfyWebPlatform(rtb_pid)
export const webPlatformOf = (project: Parameters<typeof isWebProject>[0]): string | undefined => isWebProject(project) ? project.rtb_pid : undefined

// --- Finding a value --------------------------------------------------------------------------

export const isBlank = (value: unknown): boolean => String(value ?? '').trim() === ''
/** The id 0 means none. */
const isNone = (value: unknown) => isBlank(value) || String(value) === '0'
const inner = (record: LooseRecord, part: 'fields' | 'account' | 'project'): LooseRecord =>
  typeof record[part] === 'object' && record[part] && !Array.isArray(record[part]) ? record[part] as LooseRecord : {}

/** The first value under these names that isn't empty. */
export function pickRecordValue(record: LooseRecord, ...names: string[]): unknown {
  return names
    .flatMap(name => [record, inner(record, 'fields'), inner(record, 'project')].map(place => place[name]))
    .find(value => !isNone(value))
}

const textUnder = (record: LooseRecord, ...names: string[]) => String(pickRecordValue(record, ...names) ?? '')

/** Our name for each value, and the names that the platforms use. */
export const fieldKeyAliases = {
  recordSource: ['recordSource', 'record_source'],
  credential: ['credential', 'apply_code', 'applyCode'],
  keyword: ['keyword', 'apply_code', 'applyCode'],
  douyinUid: ['douyinUid', 'douyin_uid', 'bookauther', 'bookAuthor', 'book_author'],
  douyinUniqueId: ['douyinUniqueId', 'douyin_unique_id', 'uniqueId', 'unique_id'],
  xingtuUid: ['xingtuUid', 'xingtu_uid'],
  jianyingUid: ['jianyingUid', 'jianying_uid'],
  douyinHomeUrl: ['douyinHomeUrl', 'douyin_home_url'],
  douyinNickname: ['douyinNickname', 'douyin_nickname', 'accountNickname', 'account_nickname'],
  homeScreenshotUrl: ['homeScreenshotUrl', 'home_screenshot_url'],
  articleUrl: ['articleUrl', 'article_url', 'bookurl', 'book_url'],
  bookId: ['bookId', 'bookID', 'book_id', 'bookid'],
  accountId: ['accountId', 'accountID', 'account_id'],
  accountNickname: ['accountNickname', 'account_nickname', 'accountName', 'account_name', 'nickName', 'nick_name'],
} as const satisfies Record<string, readonly string[]>
export type FieldKey = keyof typeof fieldKeyAliases

/** The values that a record has for these, under our names. */
export function extractRecordFields(record: LooseRecord): Partial<Record<FieldKey, unknown>> {
  const places = [record, inner(record, 'fields'), inner(record, 'account')]
  return Object.fromEntries(Object.entries(fieldKeyAliases)
    .map(([name, aliases]) => [name, aliases.flatMap(alias => places.map(place => place[alias])).find(value => !isNone(value))])
    .filter(([, value]) => value !== undefined))
}

/** The values as a query parameter of the reporting page; empty without values. */
export function fieldsParam(values: LooseRecord): string {
  const known = Object.entries(values).filter(([, value]) => !isBlank(value))
  return known.length ? JSON.stringify(Object.fromEntries(known)) : ''
}

// --- What a record is -------------------------------------------------------------------------

const ownOrField = (record: LooseRecord, ...names: string[]) => names.map(name => record[name]).find(Boolean) || names.map(name => inner(record, 'fields')[name]).find(Boolean)

const planOf = (record: LooseRecord) => String(record.plan_id || record.planId || '')
const isPlanned = (record: LooseRecord, ...kinds: ('keyword' | 'backfill')[]) => kinds.some(kind => planOf(record).startsWith(`qfy_web_${kind}:`))

/** The web platform's own record of a keyword; empty for all other vouchers. */
export function getQfyWebKeywordRecordId(record: LooseRecord): string {
  const isWeb = ownOrField(record, 'record_source', 'recordSource') === 'qfy_web_keyword'
    || isPlanned(record, 'keyword', 'backfill')
    || ownOrField(record, 'qfy_web_platform_id', 'qfyWebPlatformId')
  return isWeb ? String(ownOrField(record, 'keyword_record_id', 'keywordRecordId') || '') : ''
}

export interface RecordBook { name: string, author: string, id: string }

export function getRecordBookInfo(record: LooseRecord): RecordBook {
  const id = textUnder(record, 'book_id', 'bookId', 'bookID', 'bookid')
  const name = textUnder(record, 'push_content', 'book_name', 'bookName', 'bookname')
  return { id, name: name === id ? '' : name, author: textUnder(record, 'author', 'book_author', 'bookAuthor', 'bookauther') }
}

/** Whether it belongs to a web platform with books. */
export function isQfyWebBookRecord(record: LooseRecord, platformId?: unknown): boolean {
  if (isQfyWebBookPlatform(platformId || pickRecordValue(record, 'platform_id', 'platformId', 'qfy_web_platform_id', 'qfyWebPlatformId')))
    return true
  const isKeyword = (record.record_source || record.recordSource) === 'qfy_web_keyword' || isPlanned(record, 'keyword')
  return isKeyword && getRecordBookInfo(record).id !== ''
}

const getRecordDouyinUid = (record: LooseRecord): string =>
  String(ownOrField(record, 'douyinUid', 'douyin_uid') || inner(record, 'account').douyin_uid || '')

/** Whether it is identified by its Douyin account and has no keyword. */
export function isDouyinAccountRecord(record: LooseRecord, platformId?: unknown): boolean {
  const platform = platformId || ownOrField(record, 'platform_id', 'platformId')
  if (isQfyWebPlatform(platform))
    return isQfyWebDouyinPlatform(platform)
  const account = inner(record, 'account')
  const [published] = [record.promote_platform, record.promotePlatform].flatMap(list => Array.isArray(list) ? list.slice(0, 1) as unknown[] : [])
  return isBlank(ownOrField(record, 'keyword'))
    && isPlanned(record, 'keyword', 'backfill')
    && Number(account.platform || account.platform_id || published) === 1
    && getRecordDouyinUid(record) !== ''
}

/** "橙子（dy123）", or as much of it as is known. */
export function formatDouyinAccountText(record: LooseRecord): string {
  const { douyinNickname, accountNickname, douyinUniqueId, douyinUid } = extractRecordFields(record)
  const nickname = douyinNickname ?? accountNickname
  return nickname && douyinUniqueId
    ? `${String(nickname)}（${String(douyinUniqueId)}）`
    : String(nickname || douyinUniqueId || getRecordDouyinUid(record) || douyinUid || '')
}

/** Keywords of books always expire, even when the back end sends no date. */
export const bookKeywordEnd = (record: LooseRecord): unknown => record.expiration_date || getKeywordExpireTime(record.created_at)
