import { storage } from '@/phone/storage'
import { callAll } from '@/runtime/bus'
import { appEvents } from '../events'

const resets = new Set<() => void>()
const endings = new Set<() => void>()

/** Who the unfinished work belongs to. */
const ownerKey = 'unfinished-work-owner'
/** An expired login leaves these on the phone: most likely the same person comes back. */
export const UNFINISHED_WORK_KEYS = [ownerKey, 'live-slice-tasks', 'showcase-tasks', 'showcase-wx-tasks']

/** What screens show of a person registers here how it forgets them: it goes as soon as their login ends. */
export function forgetWithUser(reset: () => void): void {
  resets.add(reset)
}

/**
 * Work that goes on for a person registers here how it ends: when they log out, or somebody else comes. An expired login
 * only interrupts it. What it keeps in storage is one of `UNFINISHED_WORK_KEYS`.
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

/** The person left, or somebody else came. */
export function forgetUser(): void {
  hideUser()
  callAll(endings)
  // Not all of it was at work in this run.
  UNFINISHED_WORK_KEYS.forEach(storage.remove)
}

/** This person is logged in; what another one has left ends. */
export function greetUser(id: number): void {
  const owner = storage.get(ownerKey)
  if (typeof owner === 'number' && owner !== id)
    forgetUser()
  if (owner !== id)
    storage.set(ownerKey, id)
  if (isHere)
    return
  isHere = true
  appEvents.emit('userKnown')
}
