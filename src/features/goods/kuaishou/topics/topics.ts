import { buildQuery } from '@/runtime/query'

/** Where topics stand side by side, and where one shows its goods. */
export const TOPICS = '/subpackages/packageForKsZevo/focus-list/main'
const TOPIC = '/subpackages/packageForKsZevo/focus-detail/main'

interface Way { source_type?: string, source_tile_content_id?: string }

/** `way`: the tile that led to the topics, if one did. */
export function topicLink({ id }: { id: string }, { source_type, source_tile_content_id }: Way = {}): string {
  return `${TOPIC}?${buildQuery({ id, ...source_type && source_tile_content_id && { source_type, source_tile_content_id } })}`
}
