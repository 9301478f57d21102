import { getStoreTask } from '../api/showcase'

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
type StoreTask = Awaited<ReturnType<typeof getStoreTask>>

/** Asks for a showcase task up to four times, a second apart; one that is not finished by then counts as an error. */
export async function getTaskResult(taskId: string): Promise<{ type: 'success' | 'error', data?: StoreTask }> {
  let data: StoreTask | undefined
  for (let tries = 0; tries < 4; tries++) {
    if (tries)
      await wait(1000)
    data = await getStoreTask({ taskId }).catch(() => data)
    if (data?.status === 2)
      return { type: 'success', data }
  }
  return { type: 'error', data }
}
