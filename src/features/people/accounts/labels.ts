import type { Read } from '@/core/requests/answer'
import type { AccountLabel } from '@/trade/accounts/accounts'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { accepted, requestV2 } from '@/core/requests/request'
import { getAttributeLabel } from '@/trade/accounts/accounts'

/** The labels in an account's record; some have their own colour. */
export const labelsOfAccount = listOf(patchOf({ id: number, name: text, color: text }))
export type LabelOfAccount = Read<typeof labelsOfAccount>[number]

/** What Douyin and Kuaishou accounts can be labelled with. */
export const getLabels = async (): Promise<AccountLabel[]> => (await accepted(getAttributeLabel())).data ?? []

/** The same for WeChat talents. */
export const listAccountLabels = (): Promise<AccountLabel[]> =>
  requestV2({ url: '/zevo/attribute/v1/label_list', payload: { pid: 8 }, read: listOf(record({ id: number, name: text })) })
