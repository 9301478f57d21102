/** The result of a user's deed, which the back end's next answers may not contain yet. */
export interface Recent<Result> { result: Result, at: number }

/** For at most so long (ms) after a deed, the back end may still answer with the old state. A list believes it again once it has loaded. */
const LAG = 10_000

export const recent = <Result>(result: Result): Recent<Result> => ({ result, at: Date.now() })

/** Ask it when a question is sent: an answer to a later question is newer than the result. */
export const isRecent = ({ at }: Recent<unknown>): boolean => Date.now() - at < LAG
