import { removeFromWhiteList } from '../api'

const AT_ONCE = 100

/** One part after the other; a part that fails ends it. `canReturn`: by itself, when it qualifies again. */
export async function removeAll(ids: (string | number)[], canReturn: boolean): Promise<void> {
  for (let start = 0; start < ids.length; start += AT_ONCE)
    await removeFromWhiteList({ id: ids.slice(start, start + AT_ONCE), allow_auto_whitelist: canReturn })
}
