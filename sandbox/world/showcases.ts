import type { Account } from './accounts'
import type { Goods } from './goods'
import type { World } from './world'
import { showcaseOf } from './goods'
import { perWorld } from './world'

interface Changes { added: Goods[], removed: Set<Goods>, upgraded: Set<Goods> }
const changes = perWorld(() => new Map<number, Changes>())

function changesOf(world: World, account: Account): Changes {
  const known = changes(world).get(account.id) ?? { added: [], removed: new Set(), upgraded: new Set() }
  changes(world).set(account.id, known)
  return known
}

/** What an account has in its showcase now, the newest first. */
export function showcaseNow(world: World, account: Account): Goods[] {
  const { added, removed } = changesOf(world, account)
  return [...added, ...showcaseOf(account.id)].filter(product => !removed.has(product))
}

/** Of these, what could earn more. */
export const upgradableOf = (world: World, account: Account): Goods[] =>
  showcaseNow(world, account).filter(product => product.bestRate > product.rate && !changesOf(world, account).upgraded.has(product))

/** What the account gets for a sale of it. */
export const rateOf = (world: World, account: Account, product: Goods): number =>
  changesOf(world, account).upgraded.has(product) ? product.bestRate : product.rate

export function addToShowcase(world: World, account: Account, product: Goods): void {
  const { added, removed } = changesOf(world, account)
  removed.delete(product)
  if (!showcaseNow(world, account).includes(product))
    added.unshift(product)
}

export function removeFromShowcase(world: World, account: Account, product: Goods): void {
  changesOf(world, account).removed.add(product)
}

export function upgradeInShowcase(world: World, account: Account, product: Goods): void {
  changesOf(world, account).upgraded.add(product)
}

/** What hardly sells: all it does is take up room. */
export const idleOf = (world: World, account: Account): Goods[] =>
  showcaseNow(world, account).filter(product => product.sales < 40)
