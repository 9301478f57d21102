/*
 * Builds separate keys for kept showcase tasks.
 */
import { workKey } from '@/core/login/user-bound'

/**
 * `keepTasks` gets it for running tasks and queued results together.
 */
export const SHOWCASE_TASKS = workKey('showcase-tasks')
export const SHOWCASE_WX_TASKS = workKey('showcase-wx-tasks')
