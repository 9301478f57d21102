/*
 * Provides the storage key under which `last-text.ts` keeps its texts.
 */
import { workKey } from '@/core/login/user-bound'

export const lastTextsKey = workKey('writing-last-texts')
