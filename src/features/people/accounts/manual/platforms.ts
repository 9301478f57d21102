/*
 * Describes the platforms whose accounts are entered by hand and holds the requests that their
 * pages share. A page finds its platform from its route and passes it to the functions below,
 * which take the service path and the name of the id field from it. A link goes through
 * parseHomepage to become a filled form; the fields made from a form then go to create or update.
 * Differences between platforms thus belong in the table, not in the requests.
 */
import type { ManualAccountFields, ManualForm } from './fields'
import type { Read, Reader } from '@/core/requests/answer'
import { listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { bilibiliLinkHosts, xiaohongshuLinkHosts } from '@/features/people/shared/account-settings'
import { PlatformId } from '@/trade/platforms/platforms'

/** How an account is found by a link to its homepage. */
interface Homepage {
  /** The platform as the hints call it. */
  name: string
  /**
   * Hosts of the links that belong to this platform.
   */
  hosts: string[]
  placeholder: string
}

/** A platform whose accounts are added by hand. */
export interface ManualPlatform {
  /**
   * Tells the platform apart in the rest of the app; requests use service and idField instead.
   */
  id: PlatformId
  /** Of its pages. */
  folder: string
  /**
   * The part of the address between /api/ and the action: with bilibili_talent_saas/v1/account,
   * deleting posts to /api/bilibili_talent_saas/v1/account/delete.
   */
  service: string
  /** The field that holds an account's id on its platform. */
  idField: 'red_id' | 'mid' | 'finder_id'
  idLabel: string
  addTitle: string
  addButton: string
  submitText: string
  deleteQuestion: string
  /**
   * Names of uploaded pictures begin with it, as in weixinshipinhao-avatar- followed by 32
   * hexadecimal digits.
   */
  avatarPrefix: string
  /** Without one, everything is typed in. */
  homepage?: Homepage
  placeholders?: { id: string, name: string, fans: string }
  /** Where the id is found. */
  idGuide?: { question: string, path: string }
}

/**
 * Each folder must be unique and equal to the one in the routes, because manualPlatformOf takes
 * the first entry whose folder stands between slashes in the route.
 */
export const manualPlatforms: ManualPlatform[] = [
  {
    id: PlatformId.XIAOHONGSHU,
    folder: 'xiaohongshu',
    service: 'xiaohongshu_talent_saas/v1/account',
    idField: 'red_id',
    idLabel: '小红书号：',
    addTitle: '新增小红书号',
    addButton: '新增小红书账号',
    submitText: '确认添加',
    deleteQuestion: '确定要删除小红书账号吗？',
    avatarPrefix: 'xhs-avatar',
    homepage: {
      name: '小红书',
      hosts: xiaohongshuLinkHosts,
      placeholder: '打开小红书app - 点右下角我进入账号主页 - 点击右上角分享 - 点击复制链接后粘贴到此处',
    },
  },
  {
    id: PlatformId.BILIBILI,
    folder: 'bilibili',
    service: 'bilibili_talent_saas/v1/account',
    idField: 'mid',
    idLabel: 'UID：',
    addTitle: '新增哔哩哔哩帐号',
    addButton: '新增哔哩哔哩账号',
    submitText: '确认添加',
    deleteQuestion: '确定要删除哔哩哔哩账号吗？',
    avatarPrefix: 'bilibili-avatar',
    homepage: {
      name: '哔哩哔哩',
      hosts: bilibiliLinkHosts,
      placeholder: '打开哔哩哔哩app - 点击右下角我的进入个人中心页面 - 点击右上方“空间”进入账号主页 - 点击右上角三个点 - 点击复制链接后粘贴到此处',
    },
  },
  {
    id: PlatformId.WEIXINSHIPINHAO,
    folder: 'weixinshipinhao',
    service: 'weixin_talent_saas/v1/weixin_channels_account',
    idField: 'finder_id',
    idLabel: 'ID：',
    addTitle: '新增微信视频号',
    addButton: '新增微信视频号',
    submitText: '添加微信视频号',
    deleteQuestion: '确定要删除微信视频号账号吗？',
    avatarPrefix: 'weixinshipinhao-avatar',
    placeholders: { id: '请输入微信视频号ID', name: '请输入微信视频号名称', fans: '请输入微信视频号粉丝数' },
    idGuide: { question: '微信视频号ID如何查看?', path: '/subpackages/packageForAccountList/weixinshipinhao/guide/main' },
  },
]

/**
 * For Bilibili and detail this gives /subpackages/packageForAccountList/bilibili/detail, which
 * manualPlatformOf can turn back into the platform.
 */
export const manualPagePath = ({ folder }: ManualPlatform, page: 'add/main' | 'detail') =>
  `/subpackages/packageForAccountList/${folder}/${page}`

/** The platform that a page of this route belongs to. */
export const manualPlatformOf = (route: string): ManualPlatform =>
  manualPlatforms.find(({ folder }) => route.includes(`/${folder}/`))!

/** A number, or any text that a user once typed, also an empty one. */
const count: Reader<number | string> = value => typeof value === 'number' ? value : text(value)

/**
 * One shape serves all three platforms, with an id field for each of them; `id` is the number by
 * which the account itself is known, apart from its id on the platform.
 */
export const readManualAccount = record({
  id: number,
  red_id: text,
  mid: text,
  finder_id: text,
  nick_name: text,
  head_img: text,
  follower_count: count,
})
export type ManualPlatformAccount = Read<typeof readManualAccount>

/**
 * Update and delete differ from create only in the action and the payload, so all three go through
 * here.
 */
const post = ({ service }: ManualPlatform, action: string, payload: object) =>
  requestV3({ url: `/api/${service}/${action}`, method: 'POST', payload })

/**
 * What the platforms tell about a homepage differs, so fields may be missing; parseHomepage
 * chooses among the alternatives.
 */
const homepage = patchOf({
  red_id: text,
  xiaohongshu_uid: text,
  mid: text,
  head_img: text,
  nick_name: text,
  account_name: text,
  follower_count: number,
})

/** The account whose homepage a link opens; undefined when there is none. */
export async function parseHomepage({ service, idField }: ManualPlatform, url: string): Promise<ManualForm | undefined> {
  // The answer may hold nothing at all, hence the optional reader and the checks for undefined
  // below.
  const found = await requestV3({ url: `/api/${service}/parse_info`, payload: { url }, read: optional(homepage) })
  // Bilibili's id is mid; otherwise red_id is used, or xiaohongshu_uid when that is missing or
  // empty. Without an id the result is undefined, even if a name was found. In the form, a missing
  // or zero follower count becomes an empty text, so 8638 gives "8638" but 0 gives "".
  const id = idField === 'mid' ? found?.mid : found?.red_id || found?.xiaohongshu_uid
  return found && id
    ? {
        id,
        head_img: found.head_img ?? '',
        nick_name: found.nick_name || found.account_name || '',
        follower_count: String(found.follower_count || ''),
      }
    : undefined
}

/**
 * Loads ten accounts at a time; next_cursor from one answer serves as the cursor of the next
 * request.
 */
export const listManualAccounts = ({ service }: ManualPlatform, query: { cursor: string, word_q?: string }) => requestV3({
  url: `/api/${service}/list`,
  method: 'POST',
  payload: { page_size: 10, page_method: 1, ...query },
  read: record({ list: listOf(readManualAccount), next_cursor: text }),
})

/**
 * The id's key depends on the platform: for Xiaohongshu the payload is { red_id: "idchengzi",
 * nick_name: … }, for a channel it has finder_id instead.
 */
export const createManualAccount = (platform: ManualPlatform, id: string, fields: ManualAccountFields) =>
  post(platform, 'create', { [platform.idField]: id, ...fields })
/**
 * The account is named by `id` here, not by the platform's idField as in create.
 */
export const updateManualAccount = (platform: ManualPlatform, id: number | string, fields: ManualAccountFields) =>
  post(platform, 'update', { id, ...fields })
export const deleteManualAccount = (platform: ManualPlatform, id: number | string) => post(platform, 'delete', { id })
