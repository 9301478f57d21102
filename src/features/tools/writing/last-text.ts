import type { AiResultSource } from './api'
import type { Commission } from './writing'
import { isUserHere } from '@/core/login/user-bound'
import { storage } from '@/phone/storage'
import { lastTextsKey } from './work-keys'

/** The back end lists the texts of some tools only. The last one of each other tool stays on the phone. */
type LastTexts = Partial<Record<AiResultSource, Commission>>
const all = () => storage.get<LastTexts>(lastTextsKey) ?? {}

/** Nothing while the login has expired: guests use these tools, too. */
export const lastTextOf = (source: AiResultSource): Commission | undefined => isUserHere() ? all()[source] : undefined
export const keepLastText = (source: AiResultSource, written: Commission): void => storage.set(lastTextsKey, { ...all(), [source]: written })
