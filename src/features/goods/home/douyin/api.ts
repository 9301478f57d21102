import type { Tile } from '../head/tiles'
import { flag, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'
import { tileId, tileList } from '../head/tiles'

/** Older tiles come first; later sorting keeps this order among equal ones. */
export const loadConfigTiles = async (): Promise<Tile[]> => (await requestV3({
  url: '/api/developer/v1/config_tile/all',
  method: 'POST',
  payload: { platform: PlatformId.DOUYIN },
  ignoreDefaultErrorToast: true,
  read: tileList,
})).list.sort((a, b) => tileId(a) - tileId(b))

/** The back end counts users who open a pallet by its tile. */
export const reportPalletTile = () => requestV3({
  url: '/api/douyin_product/v1/pallet/buried_point_event_log',
  payload: { event: 1 },
  ignoreDefaultErrorToast: true,
})

// --- Coins on top of commissions --------------------------------------------------------------

/** Whether to show the invitation to the company now. */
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
