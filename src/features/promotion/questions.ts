import type { Reader } from '@/core/requests/answer'
import { listOf } from '@/core/requests/answer'

/** The questions of a form. All are needed: one that can't be read makes the whole form fail. */
export const questionsOf = <T>(question: Reader<T>): Reader<T[]> => value => listOf(row => row)(value).map(question)
