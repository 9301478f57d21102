/*
 * An empty map of routes, still checked against `PageMap`.
 */
import type { PageMap } from '@/runtime/types'

export default {} satisfies PageMap
