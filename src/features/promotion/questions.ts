import type { Reader } from '@/core/requests/answer'
import { listOf } from '@/core/requests/answer'

/** The questions of a form. Each has to be answered: without one that can't be read, the whole form fails. */
export const questionsOf = <T>(question: Reader<T>): Reader<T[]> => value => listOf(row => row)(value).map(question)
