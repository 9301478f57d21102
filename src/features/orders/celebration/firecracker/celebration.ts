export interface Celebration {
  /** "bz": a firecracker, "yh": fireworks; empty until it is known. */
  type: string
  /** The user has opened a friend's celebration. */
  isFriends: boolean
  /** The friend's company. */
  sharer: string
  orders: string
  sales: string
  /** Friends have helped. */
  hasHelp: boolean
}
