import type { Store } from 'pinia'
import { toRaw } from 'vue'
import { storage } from '@/phone/storage'
import { callAll } from '@/runtime/bus'
import { appEvents } from '../events'

/*
What becomes of what belongs to a person:

| what                                | they log out | their login expires  | they are back           | somebody else comes  |
|-------------------------------------|--------------|----------------------|-------------------------|----------------------|
| what screens show: `forgetWithUser` | goes         | goes                 | is asked for again      | is gone              |
| whole stores: `emptyWithUser`       | are emptied  | are emptied          | are as they were        | are empty            |
| work that goes on: `endWithUser`    | ends         | waits: `isUserHere`  | goes on: "userKnown"    | ends                 |
| its notes in storage: `workKey`     | go           | stay                 | are there               | go                   |
| notes with a name: `ownersWorkKey`  | go           | stay                 | are there               | wait for their owner |
| all else in storage                 | goes, but for `keptKeys` of `login-token.ts` | |                         |                      |
| what a page asked by itself         |              | waits: `within-login.ts` | is asked again      | is refused           |
| open pages: `people/login`          | close        | stay                 | are as they were left   | close                |
*/

const resets = new Set<() => unknown>()
/** What brings back what is hidden now. */
let returns: (() => void)[] = []
const endings = new Set<() => void>()

/** Who was logged in last, be it in an earlier run: the unfinished work is theirs. */
const ownerKey = 'unfinished-work-owner'
export const lastUser = (): number | undefined => storage.get<number>(ownerKey)

const workKeys = new Set<string>()
const ownersWork = new Set<string>()

/**
 * Unfinished work lies in storage under this key. It stands in a `work-keys.ts` beside its store: the start reads those,
 * so that a login may end before the store itself is there.
 */
export function workKey<Key extends string>(key: Key): Key {
  workKeys.add(key)
  return key
}

/** The same for all keys that begin with this, and themselves say whose work it is. */
export function ownersWorkKey<Key extends string>(start: Key): Key {
  ownersWork.add(start)
  return start
}

/** An expired login leaves these on the phone: most likely the same person comes back. */
export const unfinishedWork = (): string[] =>
  [ownerKey, ...workKeys, ...storage.keys().filter(key => [...ownersWork].some(start => key.startsWith(start)))]

/**
 * What screens show of a person registers here how it forgets them: it goes as soon as their login ends. A function that
 * this gives is called when they are back.
 */
export function forgetWithUser(reset: () => unknown): void {
  resets.add(reset)
}

/** The same for a whole store: who is back finds it as it was, but for what has changed meanwhile. */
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
 * Work that goes on for a person registers here how it ends: when they log out, or somebody else comes. An expired login
 * only interrupts it. What it keeps in storage lies under a `workKey`.
 */
export function endWithUser(end: () => void): void {
  endings.add(end)
}

let isHere = true

/** Whether work may ask the back end. It goes on at "userKnown". */
export const isUserHere = (): boolean => isHere

/** The login has ended or is a new one: nobody knows yet whether the same person is back. */
export function awaitUser(): void {
  isHere = false
}

export function hideUser(): void {
  const ways = callAll(resets).filter(way => typeof way === 'function') as typeof returns
  // What is hidden already stands behind the first of them.
  if (!returns.length)
    returns = ways
}

function endWork(): void {
  returns = []
  callAll(endings)
  // Not all of it was at work in this run.
  workKeys.forEach(storage.remove)
}

/** The person has logged out. */
export function forgetUser(): void {
  hideUser()
  endWork()
}

/** This person is logged in; what another one has left ends. What screens showed of them went with their login. */
export function greetUser(id: number): void {
  const owner = lastUser()
  const isSomebodyElse = typeof owner === 'number' && owner !== id
  if (isSomebodyElse)
    endWork()
  if (owner === id)
    callAll(returns)
  else
    storage.set(ownerKey, id)
  returns = []
  if (isHere)
    return
  isHere = true
  appEvents.emit('userKnown')
  // Open pages may still hold the questions of the one before.
  if (!isSomebodyElse)
    appEvents.emit('userBack')
}
