import { appEvents, onAppEvent } from '@/core/events'
import { storage } from '@/phone/storage'
import { appClientKey } from '@/settings'

declare module '@/core/events' {
  interface AppEvents {
    /** The app has come to the foreground. */
    'shopwindow-opportunity-app-entry': void
  }
}

/**
 * When the orders tab and the goods tab suggest to clean up a showcase or to raise its commissions. At first they show a
 * dialog. After the user has closed it, later visits show a small card, at most every five hours in each place.
 */
export type OpportunityKind = 'cleanup' | 'upgrade'
export type OpportunityPlace = 'order_float' | 'selection_card'

interface OpportunityUser { id?: number, user_id?: string, company_id?: number }
export interface OpportunityOwner { clientKey: string, companyId: string, userId: string }

const GUIDE_INTERVAL = 5 * 60 * 60 * 1000

/** How often the app has come to the foreground in this run. */
let appEntryCount = 0
/** The value of `appEntryCount` when each dialog was closed. */
const closedInEntry = new Map<string, number>()

function countAppEntry(): void {
  appEntryCount++
}
appEvents.on('shopwindow-opportunity-app-entry', countAppEntry)

/** For listeners that check closed dialogs: they run after the new entry was counted here. */
export const onAppEntry = (listener: () => void): void => onAppEvent('shopwindow-opportunity-app-entry', listener)

export function opportunityOwner(user: OpportunityUser, clientKey = appClientKey): OpportunityOwner | undefined {
  const userId = String(user.id || user.user_id || '')
  return userId ? { clientKey, companyId: String(user.company_id || 0), userId } : undefined
}

const keyOf = (prefix: string, what: string, { clientKey, companyId, userId }: OpportunityOwner) =>
  `${prefix}:${[clientKey, what, companyId, userId].join(':')}`
export const opportunitySourceClosedKey = (owner: OpportunityOwner, source: OpportunityKind) =>
  keyOf('shopwindow-opportunity-source-closed', source, owner)
export const opportunityGuideKey = (owner: OpportunityOwner, place: OpportunityPlace) =>
  keyOf('shopwindow-opportunity-guide', place, owner)

function closedKey(user: OpportunityUser, source: OpportunityKind): string | undefined {
  const owner = opportunityOwner(user)
  return owner && opportunitySourceClosedKey(owner, source)
}

export function markOpportunitySourceClosed(user: OpportunityUser, source: OpportunityKind, now = Date.now()): boolean {
  const key = closedKey(user, source)
  if (!key)
    return false
  storage.set(key, { closedAt: now })
  closedInEntry.set(key, appEntryCount)
  return true
}

export function isOpportunitySourceClosed(user: OpportunityUser, source: OpportunityKind): boolean {
  const key = closedKey(user, source)
  return !!key && !!storage.get(key)
}

/** True when the dialog was closed before the app last came to the foreground. */
export function wasOpportunitySourceClosedBefore(user: OpportunityUser, source: OpportunityKind): boolean {
  const key = closedKey(user, source)
  return !!key && !!storage.get(key) && closedInEntry.get(key) !== appEntryCount
}

export function shouldShowOpportunityGuide(user: OpportunityUser, place: OpportunityPlace, now = Date.now()): boolean {
  const owner = opportunityOwner(user)
  if (!owner)
    return false
  const handledAt = Number(storage.get<{ handledAt?: number }>(opportunityGuideKey(owner, place))?.handledAt) || 0
  return !handledAt || now - handledAt >= GUIDE_INTERVAL
}

type Given<Name extends string> = Partial<Record<Name, number | string>>

export function pickOpportunityKind(
  clean?: Given<'failedTaskType' | 'failedCount' | 'suggestProductCount'>,
  upgrade?: Given<'autoCommissionOpen' | 'reminderDisplayStatus' | 'totalProduct'>,
): OpportunityKind | undefined {
  const count = (value: number | string | undefined) => Number(value ?? 0)
  if (clean && [1, 2].includes(count(clean.failedTaskType)) && count(clean.failedCount) > 0 && count(clean.suggestProductCount) > 0)
    return 'cleanup'
  if (upgrade && count(upgrade.autoCommissionOpen) !== 1 && count(upgrade.reminderDisplayStatus) !== 2 && count(upgrade.totalProduct) > 0)
    return 'upgrade'
  return undefined
}

/** The names under which a guide reports the user's actions. */
export function showcaseGuidePoint(kind: OpportunityKind, place: OpportunityPlace, action: string) {
  const isSelection = place === 'selection_card'
  const point = `shopwindow_guide_${isSelection ? 'selection' : 'order'}_${kind}_${action}`
  return {
    url: isSelection ? 'pages/inspection/main' : 'pages/index/main',
    point,
    eventKey: place === 'order_float' && kind === 'cleanup' ? `home_float_${action}` : point,
  }
}
