import type { AccountLabel } from '@/trade/accounts/accounts'
import { accepted, requestLegacy, requestV3 } from '@/core/requests/request'
import { getLabels, listAccountLabels } from '../labels'

/** How a platform's accounts get their labels. */
export interface LabelEditing {
  labels: () => Promise<AccountLabel[]>
  /** `ids`: in the order of the taps, also of labels that no longer exist; `labels`: in the order of the list. */
  save: (account: string | number, chosen: { ids: number[], labels: AccountLabel[] }) => Promise<unknown>
}

const idsOf = (labels: AccountLabel[]) => labels.map(({ id }) => id)

export const douyinLabels: LabelEditing = {
  labels: getLabels,
  save: (id, { labels }) => accepted(requestLegacy({
    url: '/v1/site/update',
    method: 'POST',
    payload: { label: idsOf(labels).join(), site_info_id: String(id) },
  })),
}

export const kuaishouLabels: LabelEditing = {
  labels: getLabels,
  save: (id, { labels }) => requestV3({
    url: '/api/kuaishou_account/v1/account/update_label',
    method: 'POST',
    payload: { label_ids: idsOf(labels), ids: String(id).split(','), word_type: 'label' },
  }),
}

export const weixinLabels: LabelEditing = {
  labels: listAccountLabels,
  save: (id, { ids }) => requestV3({
    url: '/api/weixin_talent_saas/v1/account/update_label',
    method: 'POST',
    payload: { ids: [id], label_ids: ids },
  }),
}
