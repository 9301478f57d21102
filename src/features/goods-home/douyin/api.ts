import type { Read } from '@/core/answer'
import { flag, listOf, patchOf, record, text } from '@/core/answer'
import { requestV3 } from '@/core/request'

/** Some services leave out what is missing, some send it as null or an empty text: all of that is no number. */
const looseNumber = (value: unknown) => Number(value) || 0
const pictures = (value: unknown) => (Array.isArray(value) ? value.map(text) : text(value).split(',')).filter(Boolean)

const chipTile = patchOf({
  id: looseNumber,
  config_tile_id: looseNumber,
  platform: looseNumber,
  /** 1 large, 2 small. */
  resource_type: looseNumber,
  /** 2: a large one is switched off. */
  resource_status: looseNumber,
  sort: looseNumber,
  tile_position: looseNumber,
  /** 1 a theme of goods, 2 a pallet, 4 a page. */
  data_type: looseNumber,
  target_id: looseNumber,
  data_id: looseNumber,
  jump_path: text,
  config_page_id: looseNumber,
  content_name: text,
  data_title: text,
  img_background: text,
  image_url: text,
  img_list: pictures,
})
export type ChipTile = Read<typeof chipTile>

export const getConfigTiles = (platform: number) => requestV3({
  url: '/api/developer/v1/config_tile/all',
  method: 'POST',
  payload: { platform },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(chipTile) }),
})

/** The back end counts who came to a pallet by its tile. */
export const reportPalletTile = () => requestV3({
  url: '/api/douyin_product/v1/pallet/buried_point_event_log',
  payload: { event: 1 },
  ignoreDefaultErrorToast: true,
})

// --- Coins on top of commissions --------------------------------------------------------------

/** Whether the company shall be invited now. */
export const getRebateInvitation = () => requestV3({
  url: '/api/douyin_author_cooperation/v1/rebate/account_push_pop_up',
  ignoreDefaultErrorToast: true,
  read: record({ is_pop_up: flag }),
})

export const addCompanyToRebate = () =>
  requestV3({ url: '/api/douyin_author_cooperation/v1/rebate/account_add' })

export enum InvitationEvent { SEEN = 1, CLOSED = 2 }
export const reportRebateInvitation = (event_type: InvitationEvent) => requestV3({
  url: '/api/douyin_author_cooperation/v1/rebate/account_popup_event',
  method: 'POST',
  payload: { event_type },
  ignoreDefaultErrorToast: true,
})
