import type { authorisationEventIds } from '../account-settings'
import type { PlatformId } from '@/trade/platforms/platforms'

/** Scanned with the platform's app, or opened in a browser to log in there. */
export type Mode = 'qr' | 'link'

export interface Code {
  /** Names the attempt to the back end. */
  token: string
  /** What is scanned, or opened: the address of a picture or a link. */
  address: string
}

export type Verdict
  /** A panel tells it. */
  = | { is: 'authorised' | 'refused', name: string, reason?: string }
    /** A toast tells it, and the popup closes. */
    | { is: 'linked' }
    /** Nothing will come of this attempt: the popup closes. */
    | { is: 'dead' }
    /** Neither yes nor no; asking again is useless. */
    | { is: 'unclear' }

/** Where the success panel leads on to. */
export interface NextStep {
  event: keyof typeof authorisationEventIds
  title: string
  lines: string[]
  /** Not opened again when the popup stands on this very page. */
  path: string
  /** Happens in any case. */
  prepare?: () => void
  open: () => unknown
}

/** What tells one platform's authorisation from another's. */
export interface AuthorisationPlatform {
  id: PlatformId
  key: 'douyin' | 'kuaishou'
  /** Seconds that a QR code is valid. */
  lifetime: number
  /** When the back end is asked: 2 s after its last answer, or every second. */
  asks: 'after-answer' | 'every-second'
  /** Opens in the mode used last, else with the QR code. */
  keepsMode: boolean
  /** Its owner can close it. */
  closesWithOwner: boolean
  tabs: Record<Mode, string>
  hints: Record<Mode, string>
  benefits: string[]
  notices: string[]
  banner: NextStep
  cards: NextStep[]
  groupText: string
  fetchCode: (mode: Mode) => Promise<Code>
  /** Undefined while the person hasn't decided. */
  check: (token: string, mode: Mode) => Promise<Verdict | undefined>
}
