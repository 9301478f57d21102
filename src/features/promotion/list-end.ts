import type { PagedListState } from '@/ui/lists/paged-list'

/** A short list needs no text that says it has ended. */
export const listEnd = <Row>({ rows }: Pick<PagedListState<Row>, 'rows'>, words = '没有更多了~'): string => rows.value.length > 10 ? words : ''
