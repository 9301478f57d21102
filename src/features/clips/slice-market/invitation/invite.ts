import type { Read } from '@/core/requests/answer'
import type { Query } from '@/runtime/types'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { storage } from '@/phone/storage'

/** The inviter: a channel company, or a promotion slot. */
const inviteRelation = patchOf({
  relate_id: text,
  inviter_type: number,
  company_info: patchOf({ company_id: text, name: text, image: text }),
})
export type InviteRelation = Read<typeof inviteRelation>
const InviterType = { Channel: 1, PromotionSlot: 2 } as const

export const relateIdOf = (relation?: InviteRelation): string => relation?.relate_id ?? ''
export const inviterTypeOf = (relation?: InviteRelation): number => relation?.inviter_type || InviterType.Channel

/** An inviter's id, under the parameter name that fits the type of the inviter. */
export function inviterQuery(id: string, type: number): { channel_id?: string, promotion_slot_id?: string } {
  if (!id)
    return {}
  return type === InviterType.PromotionSlot ? { promotion_slot_id: id } : type === InviterType.Channel ? { channel_id: id } : {}
}

// --- The current one is kept on the phone -----------------------------------------------------

const ID_KEY = 'liveSliceChannelId'
const TYPE_KEY = 'liveSliceInviterType'

export const storedInviter = () => ({ id: String(storage.get<string | number>(ID_KEY) ?? ''), type: Number(storage.get(TYPE_KEY)) || InviterType.Channel })

export const isSameInviteRelation = (relation: InviteRelation | undefined, { id, type }: { id: string, type: number }): boolean =>
  relateIdOf(relation) === id && inviterTypeOf(relation) === type

export function saveInviteChannel(relation?: InviteRelation): void {
  if (!relateIdOf(relation))
    return
  storage.set(ID_KEY, relateIdOf(relation))
  storage.set(TYPE_KEY, inviterTypeOf(relation))
}

export function clearInviteChannel(): void {
  storage.remove(ID_KEY)
  storage.remove(TYPE_KEY)
}

// --- An invitation: the ids are kept on the phone until the user is logged in ------------------

const pendingKeys = { channel_id: 'liveSliceCodeChannelId', promotion_slot_id: 'liveSliceCodePromotionSlotId' }
type PendingInvite = Record<keyof typeof pendingKeys, string>

export function pendingInvite(): PendingInvite | undefined {
  const [channel_id, promotion_slot_id] = Object.values(pendingKeys).map(key => storage.get<string>(key) ?? '') as [string, string]
  return channel_id || promotion_slot_id ? { channel_id, promotion_slot_id } : undefined
}

export function forgetPendingInvite(): void {
  Object.values(pendingKeys).forEach(key => storage.remove(key))
}

export function keepPendingInvite(invite: PendingInvite): void {
  forgetPendingInvite()
  for (const name of ['channel_id', 'promotion_slot_id'] as const) {
    if (invite[name])
      storage.set(pendingKeys[name], invite[name])
  }
}

/** Codes and links may have been encoded several times: decodes up to three times, and stops at a broken escape. */
function decodeRepeatedly(given = ''): string {
  let text = given
  for (let round = 0; round < 3; round++) {
    try {
      text = decodeURIComponent(text)
    }
    catch {
      return text
    }
  }
  return text
}

const clean = (id?: string) => decodeRepeatedly(id).trim()

/** The ids from a short link, or else from the scene of a QR code ("channelId=12;pSlotId="). */
export function parseEntrySource(query: Query): PendingInvite | undefined {
  const scene = Object.fromEntries(decodeRepeatedly(query.scene).split(';').map(piece => piece.split('=').slice(0, 2) as [string, string?]))
  return [
    { channel_id: clean(query.channelId || query.channel_id), promotion_slot_id: clean(query.pSlotId) },
    { channel_id: clean(scene.channelId), promotion_slot_id: clean(scene.pSlotId) },
  ].find(invite => invite.channel_id || invite.promotion_slot_id)
}

const relations = record({ list: listOf(inviteRelation) })
const root = '/api/slice/v1/channel_invite'

export const bindInvite = ({ channel_id, promotion_slot_id }: PendingInvite, ignoreDefaultErrorToast: boolean) =>
  requestV3({ url: `${root}/bind`, payload: { ...channel_id && { channel_id }, ...promotion_slot_id && { promotion_slot_id } }, ignoreDefaultErrorToast, read: relations })

export const listMyInviters = () => requestV3({ url: `${root}/my_channel`, read: relations })
