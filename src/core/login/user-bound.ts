import type { Store } from 'pinia'
import { toRaw } from 'vue'
import { storage } from '@/phone/storage'
import { callAll } from '@/runtime/bus'
import { appEvents } from '../events'

/*
What happens to a user's data:

| data                                | logout  | the login expires       | the same user is back  | another user logs in |
|-------------------------------------|---------|-------------------------|------------------------|----------------------|
| on screens: `forgetWithUser`        | hidden  | hidden                  | loaded again           | removed              |
| whole stores: `emptyWithUser`       | emptied | emptied                 | restored               | empty                |
| background work: `endWithUser`      | ends    | waits: `isUserHere`     | continues: "userKnown" | ends                 |
| its storage keys: `workKey`         | removed | kept                    | kept                   | removed              |
| keys with an owner: `ownersWorkKey` | removed | kept                    | kept                   | kept for their owner |
| all other storage                   | removed | removed                 |                        |                      |
| a page's automatic requests         |         | wait: `within-login.ts` | sent again             | fail                 |
| open pages: `people/login`          | close   | stay                    | unchanged              | close                |

The `keptKeys` of `login-token.ts` are never removed.
*/

const resets = new Set<() => unknown>()
/** Functions that restore what is hidden now. */
let returns: (() => void)[] = []
const endings = new Set<() => void>()

/** The tabs of a browser share the storage, but each can have another user. */
let userOfTab: number | undefined

/** The last user, also of an earlier run: unfinished work belongs to them. */
const ownerKey = 'unfinished-work-owner'
export const lastUser = (): number | undefined => userOfTab ?? storage.get<number>(ownerKey)

const workKeys = new Set<string>()
const ownersWork = new Set<string>()

/**
 * Registers a storage key of unfinished work. Call it in a `work-keys.ts` beside the store: the app loads those at the
 * start, so a logout can clear the key before the store is loaded.
 */
export function workKey<Key extends string>(key: Key): Key {
  workKeys.add(key)
  return key
}

/** The same for all keys with this beginning; each key contains its owner. */
export function ownersWorkKey<Key extends string>(start: Key): Key {
  ownersWork.add(start)
  return start
}

/** An expired login leaves these on the phone: most likely the same person comes back. */
export const unfinishedWork = (): string[] =>
  [ownerKey, ...workKeys, ...storage.keys().filter(key => [...ownersWork].some(start => key.startsWith(start)))]

/**
 * Registers a function that clears personal data when the login ends. If it returns a function, that one restores the
 * data when the same user is back.
 */
export function forgetWithUser(reset: () => unknown): void {
  resets.add(reset)
}

/** The same for a whole store. Only fields that are still empty are restored. */
export function emptyWithUser(useStore: () => Store): void {
  forgetWithUser(() => {
    const store = useStore()
    const state = store.$state as Record<string, unknown>
    const known = { ...toRaw(state) }
    store.$reset()
    const empty = { ...toRaw(state) }
    return () => {
      for (const name in known) {
        if (toRaw(state)[name] === empty[name])
          state[name] = known[name]
      }
    }
  })
}

/**
 * Registers a function that ends background work when the user logs out or another one logs in. An expired login only
 * interrupts the work. Its storage key must be a `workKey`.
 */
export function endWithUser(end: () => void): void {
  endings.add(end)
}

let isHere = true

/** Whether background work may send requests. It continues at "userKnown". */
export const isUserHere = (): boolean => isHere

/** The login has ended or changed: the user is unknown until `greetUser`. */
export function awaitUser(): void {
  isHere = false
}

export function hideUser(): void {
  const ways = callAll(resets).filter(way => typeof way === 'function') as typeof returns
  // If called twice, only the first call has found the data.
  if (!returns.length)
    returns = ways
}

function endWork(): void {
  returns = []
  callAll(endings)
  // Also the keys of stores that weren't loaded in this run.
  workKeys.forEach(storage.remove)
}

/** The person has logged out. */
export function forgetUser(): void {
  hideUser()
  endWork()
  userOfTab = undefined
}

/** Call it when the user is known: restores their data, or ends the work of the user before. */
export function greetUser(id: number): void {
  const owner = lastUser()
  const isSomebodyElse = typeof owner === 'number' && owner !== id
  if (isSomebodyElse)
    endWork()
  if (owner === id)
    callAll(returns)
  const storedOwner = storage.get<number>(ownerKey)
  if (storedOwner !== id) {
    // Another user's work, also from another tab.
    if (typeof storedOwner === 'number')
      workKeys.forEach(storage.remove)
    storage.set(ownerKey, id)
  }
  userOfTab = id
  returns = []
  if (isHere)
    return
  isHere = true
  appEvents.emit('userKnown')
  // Requests of another user's open pages aren't repeated.
  if (!isSomebodyElse)
    appEvents.emit('userBack')
}
