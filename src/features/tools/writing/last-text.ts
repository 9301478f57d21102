import type { AiResultSource } from './api'
import type { Commission } from './writing'
import { isUserHere } from '@/core/login/user-bound'
import { storage } from '@/phone/storage'
import { lastTextsKey } from './work-keys'

/** The back end lists the texts of only some tools. For the others, the last text is stored on the phone. */
type LastTexts = Partial<Record<AiResultSource, Commission>>
const all = () => storage.get<LastTexts>(lastTextsKey) ?? {}

/** Undefined while the login has expired, because guests can open these tools, too. */
export const lastTextOf = (source: AiResultSource): Commission | undefined => isUserHere() ? all()[source] : undefined
export const keepLastText = (source: AiResultSource, written: Commission): void => storage.set(lastTextsKey, { ...all(), [source]: written })
