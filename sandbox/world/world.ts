import type { Account } from './accounts'
import type { Company, Group, Invitation } from './company'
import type { Person } from './people'
import { accounts } from './accounts'
import { colleagues, companies, groups } from './company'
import { newcomer, people } from './people'

/** What a run may change. Each browser context has a world of its own. */
export interface World {
  people: Person[]
  accounts: Account[]
  companies: Company[]
  groups: Group[]
  /** By their code. */
  invitations: Map<string, Invitation>
  /** The stores are looking at this version of the app. */
  underReview: boolean
}

const worlds = new Map<string, World>()

export function worldOf(id: string): World {
  const world = worlds.get(id) ?? {
    people: [...Object.values(people), ...colleagues].map(person => ({ ...person })),
    accounts: accounts.map(account => ({ ...account })),
    companies: companies.map(company => ({ ...company })),
    groups: groups.map(group => ({ ...group })),
    invitations: new Map(),
    underReview: false,
  }
  worlds.set(id, world)
  return world
}

/** A registered user's id is their phone number, so that a login from before a restart finds them again. */
export function register(world: World, phone: string): Person {
  const person = { ...newcomer, id: Number(phone), phone, username: phone, nickname: `用户${phone.slice(-4)}`, join_days: 0 }
  world.people.push(person)
  return person
}

/**
 * What a feature itself remembers, for each world anew:
 * `const followed = perWorld(() => new Set<string>())`, then `followed(world).add(id)`.
 */
export function perWorld<T>(create: () => T): (world: World) => T {
  const kept = new WeakMap<World, T>()
  return (world) => {
    if (!kept.has(world))
      kept.set(world, create())
    return kept.get(world)!
  }
}
