import { buildQuery } from '@/runtime/query'

/** The pages of all topics and of a single one. */
export const TOPICS = '/subpackages/packageForKsZevo/focus-list/main'
const TOPIC = '/subpackages/packageForKsZevo/focus-detail/main'

interface Way { source_type?: string, source_tile_content_id?: string }

/** The second parameter is the tile that led to the topics, if any. */
export function topicLink({ id }: { id: string }, { source_type, source_tile_content_id }: Way = {}): string {
  return `${TOPIC}?${buildQuery({ id, ...source_type && source_tile_content_id && { source_type, source_tile_content_id } })}`
}
