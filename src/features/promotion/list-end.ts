import type { PagedListState } from '@/ui/lists/paged-list'

/** Few rows show by themselves that nothing follows. */
export const listEnd = <Row>({ rows }: Pick<PagedListState<Row>, 'rows'>, words = '没有更多了~'): string => rows.value.length > 10 ? words : ''
