import type { authorisationEventIds } from '../account-settings'
import type { PlatformId } from '@/trade/platforms/platforms'

/** Scanned with the platform's app, or opened in a browser to log in there. */
export type Mode = 'qr' | 'link'

export interface Code {
  /** Identifies the attempt for the back end. */
  token: string
  /** What is scanned, or opened: the address of a picture or a link. */
  address: string
}

export type Verdict
  /** Shown in a panel. */
  = | { is: 'authorised' | 'refused', name: string, reason?: string }
    /** Shown in a toast, and the popup closes. */
    | { is: 'linked' }
    /** The attempt can no longer succeed: the popup closes. */
    | { is: 'dead' }
    /** No usable answer: asking again doesn't help. */
    | { is: 'unclear' }

/** A page that the success panel links to. */
export interface NextStep {
  event: keyof typeof authorisationEventIds
  title: string
  lines: string[]
  /** Not opened when the popup is already on this page. */
  path: string
  /** Runs also when the page isn't opened. */
  prepare?: () => void
  open: () => unknown
}

/** The differences between the platforms' authorisations. */
export interface AuthorisationPlatform {
  id: PlatformId
  key: 'douyin' | 'kuaishou'
  /** Seconds that a QR code is valid. */
  lifetime: number
  /** When the back end is asked: 2 s after its last answer, or every second. */
  asks: 'after-answer' | 'every-second'
  /** True: opens in the mode that was used last. False: always opens with the QR code. */
  keepsMode: boolean
  /** The parent can close the popup. */
  closesWithOwner: boolean
  tabs: Record<Mode, string>
  hints: Record<Mode, string>
  benefits: string[]
  notices: string[]
  banner: NextStep
  cards: NextStep[]
  groupText: string
  fetchCode: (mode: Mode) => Promise<Code>
  /** Undefined until the user has decided. */
  check: (token: string, mode: Mode) => Promise<Verdict | undefined>
}
