import type { LatestAnswer } from '@/ui/loading/latest-answer'

/** Whether a page's record is loaded; the old record stays when a reload fails. */
export const loadStateOf = ({ answer, failure }: LatestAnswer) => answer.value ? 'there' : failure.value ? 'failed' : 'loading'
