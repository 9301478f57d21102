// @vitest-environment jsdom
import type { Query } from '@/runtime/types'
import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { clearInviteChannel, inviterQuery, isSameInviteRelation, parseEntrySource, saveInviteChannel, storedInviter } from './invite'

// An inviter saved by one test would otherwise still be there in the next, and the storage test
// expects to start without one.
beforeEach(() => localStorage.clear())

/**
 * Encodes recursively: with 2 times, "=" becomes "%3D" and then "%253D"; with 0 the text comes
 * back as it is.
 */
const encoded = (text: string, times: number): string => times ? encodeURIComponent(encoded(text, times - 1)) : text

// In the first case the scene names 99, but the id in the query itself wins. Four encodings are
// one more than the three rounds of decoding, so no "=" is left to split at and no id is found. A
// lone "%" makes decoding throw, and the text reached so far is used.
test.each<[string, Query, { channel_id: string, promotion_slot_id: string } | undefined]>([
  ['a short link', { channelId: '12', scene: 'channelId=99' }, { channel_id: '12', promotion_slot_id: '' }],
  ['the other spelling', { channel_id: ' 12 ' }, { channel_id: '12', promotion_slot_id: '' }],
  ['a promotion slot', { pSlotId: '7' }, { channel_id: '', promotion_slot_id: '7' }],
  ['a scene', { scene: 'channelId=12;pSlotId=' }, { channel_id: '12', promotion_slot_id: '' }],
  ['a scene encoded twice', { scene: encoded('channelId=12;pSlotId=', 2) }, { channel_id: '12', promotion_slot_id: '' }],
  ['a scene encoded too often', { scene: encoded('channelId=12;pSlotId=', 4) }, undefined],
  ['a scene with a broken escape', { scene: 'channelId=12;pSlotId=%' }, { channel_id: '12', promotion_slot_id: '%' }],
  ['no invitation', { tab: '1' }, undefined],
])('%s is read', (_, query, invite) => {
  expect(parseEntrySource(query)).toEqual(invite)
})

test('the phone stores the inviter, with an id as a number or a text', () => {
  expect(storedInviter()).toEqual({ id: '', type: 1 })
  saveInviteChannel({ relate_id: '12', inviter_type: 2 })
  // Saving a relation without an id changes nothing, so 12 with type 2 is still stored afterwards.
  saveInviteChannel({ relate_id: '' })
  expect(storedInviter()).toEqual({ id: '12', type: 2 })
  expect(isSameInviteRelation({ relate_id: '12', inviter_type: 2 }, storedInviter())).toBe(true)
  expect(isSameInviteRelation({ relate_id: '12', inviter_type: 1 }, storedInviter())).toBe(false)
  // Written past saveInviteChannel to store a number; reading turns it into text, so comparisons
  // with relate_id still hold.
  storage.set('liveSliceChannelId', 12)
  expect(storedInviter().id).toBe('12')
  clearInviteChannel()
  expect(storedInviter()).toEqual({ id: '', type: 1 })
})

test.each([
  ['12', 1, { channel_id: '12' }],
  ['12', 2, { promotion_slot_id: '12' }],
  ['', 1, {}],
])('inviter %s of type %i is sent as %o', (id, type, sent) => {
  expect(inviterQuery(id, type)).toEqual(sent)
})
