import { callAll } from '@/runtime/bus'

const resets = new Set<() => void>()

/** What belongs to the logged-in person registers here how it forgets them. */
export function forgetWithUser(reset: () => void): void {
  resets.add(reset)
}

/** The person left, or somebody else came. */
export function forgetUser(): void {
  callAll(resets)
}
