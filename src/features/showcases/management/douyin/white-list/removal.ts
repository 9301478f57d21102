import { removeFromWhiteList } from '../api'

const AT_ONCE = 100

/**
 * One part after the other; a part that fails ends it. `ids` keeps those that are still on the list, for another try.
 * `canReturn`: by itself, when it qualifies again.
 */
export async function removeAll(ids: (string | number)[], canReturn: boolean): Promise<void> {
  while (ids.length) {
    await removeFromWhiteList({ id: ids.slice(0, AT_ONCE), allow_auto_whitelist: canReturn })
    ids.splice(0, AT_ONCE)
  }
}
