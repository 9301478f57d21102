/*
 * Exports one `workKey` result, so that importing modules share the same key.
 */
import { workKey } from '@/core/login/user-bound'

export const CLIP_TASKS = workKey('live-slice-tasks')
