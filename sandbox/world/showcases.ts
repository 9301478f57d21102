import type { Account } from './accounts'
import type { Goods } from './goods'
import type { World } from './world'
import { showcaseOf } from './goods'
import { randomOf } from './random'
import { perWorld } from './world'

interface Changes {
  added: Goods[]
  removed: Set<Goods>
  upgraded: Set<Goods>
  /** Put on the white list, or taken off it. */
  listed: Map<Goods, boolean>
  /** No longer kept at a high commission. */
  released: Set<Goods>
}
const changes = perWorld(() => new Map<number, Changes>())

function changesOf(world: World, account: Account): Changes {
  const known = changes(world).get(account.id) ?? { added: [], removed: new Set(), upgraded: new Set(), listed: new Map(), released: new Set() }
  changes(world).set(account.id, known)
  return known
}

/** What an account has in its showcase now, the newest first. */
export function showcaseNow(world: World, account: Account): Goods[] {
  const { added, removed } = changesOf(world, account)
  return [...added, ...showcaseOf(account.id)].filter(product => !removed.has(product))
}

/** What the account gets for a sale of it. */
export const rateOf = (world: World, account: Account, product: Goods): number =>
  changesOf(world, account).upgraded.has(product) ? product.bestRate : product.rate

/** What is added through the app earns the best commission, also if the account had it before. */
export function addToShowcase(world: World, account: Account, product: Goods): void {
  const { added, removed, upgraded } = changesOf(world, account)
  removed.delete(product)
  upgraded.add(product)
  if (!showcaseNow(world, account).includes(product))
    added.unshift(product)
}

export function removeFromShowcase(world: World, account: Account, product: Goods): void {
  changesOf(world, account).removed.add(product)
}

export function upgradeInShowcase(world: World, account: Account, product: Goods): void {
  changesOf(world, account).upgraded.add(product)
}

// --- What some products have beside their rate --------------------------------------------------

/** What the account has that earns as much as it can: a share of it has one of these traits. */
const hasTrait = (account: Account, product: Goods, from: number, to: number) => {
  const place = randomOf(`trait ${account.id} ${product.id}`).next()
  return product.bestRate === product.rate && place >= from && place < to
}
export const isDirected = (account: Account, product: Goods): boolean => hasTrait(account, product, 0, 0.1)
/** Its merchant pays less than before. */
export const isReduced = (account: Account, product: Goods): boolean => hasTrait(account, product, 0.2, 0.3)

/** Directed products get there by themselves. */
export const isWhiteListed = (world: World, account: Account, product: Goods): boolean =>
  changesOf(world, account).listed.get(product) ?? isDirected(account, product)
export function setWhiteListed(world: World, account: Account, product: Goods, isListed: boolean): void {
  changesOf(world, account).listed.set(product, isListed)
}

/** The back end sees to it that it earns the most. */
export const isKeptHigh = (world: World, account: Account, product: Goods): boolean =>
  hasTrait(account, product, 0.1, 0.2) && !changesOf(world, account).released.has(product)
export function endKeepHigh(world: World, account: Account, product: Goods): void {
  changesOf(world, account).released.add(product)
}

/** Of these, what could earn more. */
export const upgradableOf = (world: World, account: Account): Goods[] =>
  showcaseNow(world, account).filter(product =>
    product.bestRate > product.rate && !changesOf(world, account).upgraded.has(product) && !isWhiteListed(world, account, product))

/** What hardly sells: all it does is take up room. */
export const idleOf = (world: World, account: Account): Goods[] =>
  showcaseNow(world, account).filter(product => product.sales < 40)
