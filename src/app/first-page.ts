import type { LaunchOptions, Outcome } from '@/runtime/navigation'
import { firstTabPath } from '@/core/login/login-token'
import { getNetworkType } from '@/phone/network'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { showToast } from '@/runtime/feedback'
import { openFirstPage, relaunch } from '@/runtime/navigation'

export const ENTRY_ROUTE = 'pages/app-start/main'

// --- The link of a tapped notification --------------------------------------------------------

const pendingLinkKey = 'app-push-pending-jumplink'
/** A notification that started the app is followed only for this long, in ms. */
const YOUNG = 30_000

interface PendingLink { jumplink: string, createdAt: number }

export const keepLink = (jumplink: string): void => storage.set(pendingLinkKey, { jumplink, createdAt: Date.now() } satisfies PendingLink)

export function youngLink(): string | undefined {
  const pending = storage.get<Partial<PendingLink>>(pendingLinkKey)
  return pending?.jumplink && Date.now() - (pending.createdAt ?? 0) <= YOUNG ? pending.jumplink : undefined
}

/** The link of a notification that started the app. It is returned only once. */
export function takePendingLink(): string | undefined {
  const link = youngLink()
  storage.remove(pendingLinkKey)
  return link
}

// --- The first page ---------------------------------------------------------------------------

/** True once the start has chosen the first page; later taps open their page by themselves. */
let isChosen = false
export const hasChosenPage = (): boolean => isChosen

/**
 * Opens the first page when the app starts; after a log-in, `LoginTokenStore` does. The entry page shows only where it has
 * something to do: on an iPhone that may not use the network yet, or when nothing else opens.
 */
export async function openStart(options: LaunchOptions): Promise<void> {
  const isIos = getSystemInfo().platform === 'ios'
  const isUndecided = options.path === ENTRY_ROUTE && !(isIos && await getNetworkType() === 'none')
  isChosen = true
  const opened = isUndecided ? await openFirstPage({ path: takePendingLink() ?? firstTabPath(), query: {} }) : undefined
  if (!opened || (!opened.ok && opened.reason !== 'superseded'))
    await openFirstPage(options)
  // On an iPhone the entry page shows this message.
  if (!isIos && await getNetworkType() === 'none')
    showToast('请开启网络后重试', { duration: 3000 })
}

/** Opens the page of a tapped notification, or else the first tab. */
export async function enterApp(): Promise<Outcome> {
  const link = takePendingLink()
  const opened = link && await relaunch(link)
  return opened && (opened.ok || opened.reason === 'superseded') ? opened : relaunch(firstTabPath())
}
