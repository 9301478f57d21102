import { storage } from '@/phone/storage'
import { callAll } from '@/runtime/bus'
import { appEvents } from '../events'

const resets = new Set<() => void>()
const endings = new Set<() => void>()

/** Who was logged in last, be it in an earlier run: the unfinished work is theirs. */
const ownerKey = 'unfinished-work-owner'
export const lastUser = (): number | undefined => storage.get<number>(ownerKey)

let workKeys: string[] = []
let namedWork = /^$/

/** Where unfinished work lies in storage: under `keys`, and under those that `named` fits, which themselves say whose it is. */
export function keepUnfinishedWork(keys: string[], named: RegExp): void {
  workKeys = keys
  namedWork = named
}

/** An expired login leaves these on the phone: most likely the same person comes back. */
export const unfinishedWork = (): string[] => [ownerKey, ...workKeys, ...storage.keys().filter(key => namedWork.test(key))]

/** What screens show of a person registers here how it forgets them: it goes as soon as their login ends. */
export function forgetWithUser(reset: () => void): void {
  resets.add(reset)
}

/**
 * Work that goes on for a person registers here how it ends: when they log out, or somebody else comes. An expired login
 * only interrupts it. What it keeps in storage is told by `keepUnfinishedWork`.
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
  callAll(resets)
}

function endWork(): void {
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
  if (owner !== id)
    storage.set(ownerKey, id)
  if (isHere)
    return
  isHere = true
  appEvents.emit('userKnown')
  // Open pages may still hold the questions of the one before.
  if (!isSomebodyElse)
    appEvents.emit('userBack')
}
