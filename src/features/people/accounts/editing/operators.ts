import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { getIndexFilterList, listOperators } from '@/trade/orders/orders'
import { PlatformId } from '@/trade/platforms/platforms'

export interface Operator { id: number, nickname: string, avatar_url?: string }

/** From when on orders belong to the new operator: 1 tomorrow, 2 today. */
export type EffectType = 1 | 2

export interface OperatorChange { user_id: number | undefined, effect_type: EffectType }

type AccountId = string | number

/** How a platform's accounts get their operator. */
export interface OperatorEditing {
  /** How many changes may still take effect today. */
  quota: (account: AccountId) => Promise<number>
  operators: () => Promise<Operator[]>
  save: (account: AccountId, change: OperatorChange) => Promise<unknown>
  /** With fewer operators the sheet shows that there is nothing to choose. */
  atLeast: 1 | 2
  /** The present operator comes first; otherwise the order is the back end's. */
  presentFirst: boolean
  /** The sheet stays open until the change is saved; otherwise it closes at once. */
  waits: boolean
}

/** 0: none left today. */
export const getTodayExtractNum = (payload: { platform: PlatformId, ids: AccountId }): Promise<number> =>
  requestV2({ url: '/zevo/account/v1/get_today_extract_num', payload, read: number })

const staff = async (): Promise<Operator[]> =>
  (await getIndexFilterList()).user_left_list.map(({ id = 0, nickname = '', avatar_url }) => ({ id, nickname, avatar_url }))

async function operators(): Promise<Operator[]> {
  try {
    return await listOperators()
  }
  catch (failure) {
    tellFailure(failure, '运营人列表加载失败')
    throw failure
  }
}

export const douyinOperator: OperatorEditing = {
  quota: ids => getTodayExtractNum({ platform: PlatformId.DOUYIN, ids }),
  operators,
  save: (site_id, change) => requestV2({
    url: '/zevo/account/v1/update_user',
    method: 'POST',
    payload: { ...change, site_id, date: '', platform: PlatformId.DOUYIN },
  }),
  atLeast: 1,
  presentFirst: true,
  waits: false,
}

export const kuaishouOperator: OperatorEditing = {
  quota: ids => getTodayExtractNum({ platform: PlatformId.KUAISHOU, ids }),
  operators: staff,
  save: (id, change) => requestV3({
    url: '/api/kuaishou_account/v1/account/update_user',
    method: 'POST',
    payload: { ...change, ids: String(id).split(',').map(Number) },
  }),
  atLeast: 1,
  presentFirst: true,
  waits: false,
}

export const weixinOperator: OperatorEditing = {
  quota: ids => getTodayExtractNum({ platform: PlatformId.WEIXIN, ids }),
  operators: staff,
  save: (id, { user_id = 0, effect_type }) => requestV3({
    url: '/api/weixin_talent_saas/v1/account/update_user',
    method: 'POST',
    payload: { effect_type, ids: [id], user_id: String(user_id) },
  }),
  atLeast: 1,
  presentFirst: false,
  waits: true,
}

const adzones = '/api/taobao_talent_saas/v1/adzone'
const taobaoOperator = record({ user_id: number, nickname: text, username: text })

/** The colleagues who may operate a promotion position. */
export async function listAdzoneOperators(): Promise<Operator[]> {
  const { list } = await requestV3({
    url: '/api/user/v2/user/list_user_filter',
    payload: { type: 2 },
    read: record({ list: listOf(taobaoOperator) }),
  })
  return list.map(({ user_id, nickname, username }) => ({ id: user_id, nickname: nickname || username }))
}

export const adzoneOperator: OperatorEditing = {
  quota: async adzone_id => (await requestV3({
    url: `${adzones}/owner_today_quota`,
    payload: { adzone_id: Number(adzone_id) },
    read: record({ remaining: number }),
  })).remaining,
  operators: listAdzoneOperators,
  save: (adzone_id, change) => requestV3({
    url: `${adzones}/assign_owner`,
    method: 'POST',
    payload: { ...change, adzone_ids: [Number(adzone_id)] },
  }),
  atLeast: 2,
  presentFirst: true,
  waits: false,
}
