import type { Read } from '@/core/requests/answer'
import { defineStore } from 'pinia'
import { appEvents } from '@/core/events'
import { forgetWithUser } from '@/core/login/user-bound'
import { flag, number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { storage } from '@/phone/storage'
import { useUserStore } from '../people/user'

declare module '@/core/events' {
  interface AppEvents {
    /** Not used inside the app: screens watch the store. */
    'rebate-status-change': number
  }
}

const rebateState = record({ rebate_status: number, is_effect: flag, goods_scope: number })
type RebateState = Read<typeof rebateState>

/** How to show commissions that the company passes on to its staff. */
export const useRebateDisplayStore = defineStore('rebate-display', {
  /** The values of the last run, until the company's configuration has loaded. */
  state: (): RebateState => ({
    rebate_status: Number(storage.get('rebateStatus')) || 0,
    is_effect: flag(storage.get('is_effect')),
    goods_scope: Number(storage.get('goods_scope')) || 0,
  }),
})

let sequence = 0

export function applyRebateDisplayState(state: Partial<RebateState>): void {
  sequence++
  const { rebate_status = 0, is_effect = false, goods_scope = 0 } = state
  useRebateDisplayStore().$patch({ rebate_status, is_effect, goods_scope })
  storage.set('rebateStatus', rebate_status)
  storage.set('is_effect', is_effect)
  storage.set('goods_scope', goods_scope)
  appEvents.emit('rebate-status-change', rebate_status)
}

/** Applies the company's configuration, unless it is outdated or the user has changed to another company. */
export async function loadRebateConfig(companyId: number): Promise<RebateState> {
  const mine = ++sequence
  await new Promise(resolve => setTimeout(resolve, 300))
  const answer = await requestV3({
    url: '/api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info',
    payload: { company_id: companyId },
    read: rebateState,
  })
  if (mine === sequence && useUserStore().company_id === companyId)
    applyRebateDisplayState(answer)
  return answer
}

/** Without a company, there is no rebate. */
export function refreshRebateStatus(companyId: number): void {
  if (companyId > 0)
    loadRebateConfig(companyId).catch(() => {})
  else
    applyRebateDisplayState({})
}

forgetWithUser(() => applyRebateDisplayState({}))
