/*
 * Requests for the daily sign-in: the row of days with their coins, signing today, and the
 * reminder switch. Signing returns no typed data, so the progress has to be loaded again to see
 * the new state.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const area = '/api/user_point/v1/sign'

/** `type`: 2 can be signed now, 3 is done, all others are later days. */
const signDay = record({ type: number, point: number, day_text: text })
export type SignDay = Read<typeof signDay>

export const getSignProgress = () => requestV3({ url: `${area}/sign_progress`, read: record({ list: listOf(signDay) }) })
export const signToday = () => requestV3({ url: `${area}/sign`, method: 'POST' })

/** `sign_reminder`: 1 is on. */
export const getSignConfig = () => requestV3({ url: `${area}/user_sign_config`, method: 'POST', read: record({ sign_reminder: number }) })
/**
 * Off is sent as 2, not 0, so the flag cannot simply be turned into a number.
 */
export const setSignReminder = (isOn: boolean) =>
  requestV3({ url: `${area}/user_sign_reminder_edit`, method: 'POST', payload: { open: isOn ? 1 : 2 } })
