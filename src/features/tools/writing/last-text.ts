import type { AiResultSource } from './api'
import type { Commission } from './writing'
import { storage } from '@/phone/storage'
import { lastTextsKey } from './work-keys'

/** The back end lists the texts of some tools only. The last one of each other tool stays on the phone. */
type LastTexts = Partial<Record<AiResultSource, Commission>>
const all = () => storage.get<LastTexts>(lastTextsKey) ?? {}

export const lastTextOf = (source: AiResultSource): Commission | undefined => all()[source]
export const keepLastText = (source: AiResultSource, written: Commission): void => storage.set(lastTextsKey, { ...all(), [source]: written })
