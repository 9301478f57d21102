import type { Account } from './accounts'
import type { Order } from './orders'
import type { Person } from './people'
import { accounts } from './accounts'
import { ordersUntilNow } from './orders'
import { people } from './people'

/** What a run changes. Each browser context has a world of its own; features add what they change by declaring this again. */
export interface World {
  people: Person[]
  accounts: Account[]
  /** The app's builds above this number are under review by the stores. */
  releasedVersion: number
  /** The order platform that each person chose last. */
  defaultPlatform: Map<number, number>
}

const worlds = new Map<string, World>()

export function worldOf(id: string): World {
  const known = worlds.get(id) ?? {
    people: Object.values(people).map(person => ({ ...person })),
    accounts: accounts.map(account => ({ ...account })),
    releasedVersion: 2,
    defaultPlatform: new Map(),
  }
  worlds.set(id, known)
  return known
}

/** Who sees whose orders and accounts: all of the company's with the right to it, else only their own. */
export function visibleTo(person: Person): (owner: number) => boolean {
  const seesAll = person.permissions.includes(1)
  return owner => seesAll ? person.company_id > 0 : owner === person.id
}

export const ordersOf = (person: Person): Order[] => {
  const visible = visibleTo(person)
  return ordersUntilNow().filter(order => visible(order.user))
}
