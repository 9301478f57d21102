import type { PromotionHome, PromotionHomeActionReminder } from './api'
import { computed, shallowRef } from 'vue'
import { UNKNOWN } from '@/core/figures/numbers'
import { LoginTokenStore } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { buildQuery } from '@/runtime/query'
import { PROMOTION_MANAGE_PATH, TASK_DETAIL_PATH } from '../projects'
import { getPromotionHome } from './api'

/** Whether the last home had figures: the next one keeps room for them. Undefined on a phone's first visit. */
const HAD_FIGURES = 'promotion-home-had-figures'
/** Data younger than this aren't loaded again. */
const FRESH = 60_000

/** The data of the promotion home. After another user has logged in, the old figures are dropped. */
export function usePromotionHome() {
  const home = shallowRef<PromotionHome>()
  const hasFailed = shallowRef(false)
  let owner = ''
  let loadedAt = 0
  let question = 0

  /** True when new data have arrived. */
  async function load(): Promise<boolean> {
    const mine = ++question
    const asker = LoginTokenStore.getHttpAuthorization()
    if (asker !== owner)
      home.value = undefined
    hasFailed.value = false
    const answer = await getPromotionHome().catch(() => undefined)
    if (mine !== question)
      return false
    if (asker !== LoginTokenStore.getHttpAuthorization())
      return load()
    hasFailed.value = !answer
    if (!answer)
      return false
    home.value = answer
    storage.set(HAD_FIGURES, !!answer.snapshot)
    owner = asker
    loadedAt = Date.now()
    return true
  }

  return {
    home,
    hasFailed,
    expectsFigures: LoginTokenStore.getLoginStatus() ? storage.get<boolean>(HAD_FIGURES) : false,
    isExperienced: computed(() => home.value?.user_type === 'experienced'),
    reminder: computed(() => home.value?.action_reminder?.type && home.value.action_reminder.count ? home.value.action_reminder : undefined),
    load,
    refresh: async () => (Date.now() - loadedAt >= FRESH || owner !== LoginTokenStore.getHttpAuthorization()) && load(),
  }
}

/** Reminders cover the last thirty days; in seconds. */
export const REMINDED = 30 * 24 * 60 * 60

/** The page with the vouchers or reports that a reminder is about. */
export function reminderAddress({ type, count, project_id, p_from, keyword, record_id }: PromotionHomeActionReminder, snapshotAt = 0): string {
  const range = snapshotAt ? { start_at: snapshotAt - REMINDED, end_at: snapshotAt } : { start_at: '', end_at: '' }
  const waiting = { apply_status: 3, has_refill: 2, ...range }
  if (type === 1) {
    return count > 1
      ? `${PROMOTION_MANAGE_PATH}?${buildQuery({ tab: 'refill', status: 3, ...range })}`
      : `/subpackages/packageForPromotion/backfill-detail/main?${buildQuery({ id: project_id, pFrom: p_from, keyword, status: 3 })}`
  }
  return count === 1 && project_id
    ? `${TASK_DETAIL_PATH}?${buildQuery({ id: project_id, open_backfill: 1, record_id, ...waiting })}`
    : `${PROMOTION_MANAGE_PATH}?${buildQuery({ tab: 'credential', ...waiting })}`
}

/** "¥ 12.50起" → ¥, 12.50, 起: the figure is shown larger. */
export function splitPrice(price: string): [before: string, amount: string, after: string] {
  const text = price.trim()
  const [sign = ''] = /^[¥￥]\s*/.exec(text) ?? []
  const figure = (sign ? undefined : /\d+(?:\.\d+)?%/.exec(text)) ?? /^\d+(?:\.\d+)?/.exec(text.slice(sign.length))
  if (!figure)
    return ['', text, '']
  const [amount] = figure
  const start = sign.length + figure.index
  return [sign.trim() || text.slice(0, start) || (amount.endsWith('%') ? '' : '¥'), amount, text.slice(start + amount.length)]
}

/** The change from the seven days before. */
export function changeText({ income_amount, previous_income_amount, change_rate_basis_points }: { income_amount: number, previous_income_amount: number, change_rate_basis_points: number }): string {
  if (previous_income_amount <= 0)
    return income_amount > 0 ? '100%' : '0%'
  const percent = Math.abs(change_rate_basis_points) / 100
  if (Number.isNaN(percent))
    return UNKNOWN
  return `${Number.isInteger(percent) ? percent : percent.toFixed(2)}%`
}

const FACES = 3

/** Gives each project a few of the faces, always the same. */
export function facesFrom(pool: readonly string[]): (projectId: string | number) => readonly string[] {
  const drawn = new Map<string, readonly string[]>()
  return (projectId) => {
    const id = String(projectId)
    const left = [...pool]
    const faces = drawn.get(id) ?? Array.from({ length: Math.min(FACES, left.length) }, () => left.splice(Math.floor(Math.random() * left.length), 1)[0]!)
    drawn.set(id, faces)
    return faces
  }
}
