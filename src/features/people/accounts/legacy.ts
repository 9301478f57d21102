import { showRequestErrorToast } from '@/core/requests/request'

interface LegacyAnswer<T> { code: number, showMsg: string, data?: T }

/** The older API refuses with HTTP 200: here the user reads why, and it counts as a failure. */
export async function accepted<T>(answer: Promise<LegacyAnswer<T>>): Promise<LegacyAnswer<T>> {
  const given = await answer
  if (given.code !== 1000) {
    showRequestErrorToast(given.showMsg)
    throw given
  }
  return given
}
