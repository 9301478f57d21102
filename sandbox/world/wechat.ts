import type { Person } from './people'
import type { World } from './world'
import { founder, newcomer } from './people'
import { perWorld, register } from './world'

const bound = perWorld(() => new Map<string, number>())

/** The lasting identity behind a login code of WeChat, and the one for this app. */
export const unionOf = (code: string): string => `union-${code}`
export const openIdOf = (code: string): string => `open-${code}`

/**
 * Whose WeChat it is. "wx1", which stands in for WeChat in a browser, is the founder's, and "wx-1005" that of person 1005;
 * every other code is somebody new until they register.
 */
export function personOfWechat(world: World, union: string): Person | undefined {
  const [, given] = /^union-wx-?(\d+)$/.exec(union) ?? []
  const id = bound(world).get(union) ?? (given === '1' ? founder.id : Number(given))
  return world.people.find(person => person.id === id && !person.is_delete)
}

export const unionOfPerson = ({ id }: Person): string => unionOf(id === founder.id ? 'wx1' : `wx-${id}`)

export function bindWechat(world: World, union: string, person: Person): void {
  if (union)
    bound(world).set(union, person.id)
}

/** The company keeps what they did there; they themselves go on under a new account. */
export function leaveCompany(world: World, person: Person): void {
  const { phone, username, password, nickname } = person
  const { company_id, role_name, group_id } = newcomer
  if (person.id === Number(phone)) {
    Object.assign(person, { company_id, role_name, group_id })
    return
  }
  person.is_delete = true
  bindWechat(world, unionOfPerson(person), Object.assign(register(world, phone), { username, password, nickname }))
}
