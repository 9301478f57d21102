import { removeFromWhiteList } from '../api'

const AT_ONCE = 100

/**
 * Removes one batch after the other and stops at the first failure. `ids` keeps the remaining ones for another try.
 * `canReturn`: a product may be added again automatically when it qualifies.
 */
export async function removeAll(ids: (string | number)[], canReturn: boolean): Promise<void> {
  while (ids.length) {
    await removeFromWhiteList({ id: ids.slice(0, AT_ONCE), allow_auto_whitelist: canReturn })
    ids.splice(0, AT_ONCE)
  }
}
