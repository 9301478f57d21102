import type { LatestAnswer } from '@/ui/loading/latest-answer'

/** How far a page's record is; the old one stays when it can't be loaded anew. */
export const loadStateOf = ({ answer, failure }: LatestAnswer) => answer.value ? 'there' : failure.value ? 'failed' : 'loading'
