/*
 * Keeps the platform of the goods selection, stores it on the phone and, once the adapter is
 * installed, keeps it in step with the order platform. Each change runs through applyPlatform,
 * which sets key, id and tab together. A change here goes to the global store, and a change there
 * comes back through `follow`.
 */
import { defineStore } from 'pinia'
import { storage } from '@/phone/storage'
import { useGlobalStore } from './global'

export interface SelectionPlatform {
  key: 'douyin' | 'kuaishou' | 'weixin'
  platformId: number
  /** The platform's tab number on the goods tab and in the profile. */
  platformTab: number
}

/** The first is the default. */
export const selectionPlatforms: readonly [SelectionPlatform, ...SelectionPlatform[]] = [
  { key: 'douyin', platformId: 8, platformTab: 1 },
  { key: 'kuaishou', platformId: 1, platformTab: 2 },
  { key: 'weixin', platformId: 10, platformTab: 3 },
]

type Wanted = string | number | undefined
type LookUp = 'key' | 'platformId' | 'platformTab' | 'auto'

/** "auto" tries the key, then the platform id, then the tab: 1 is Kuaishou, not the first tab. */
export function findSelectionPlatform(value: Wanted, by: LookUp = 'auto'): SelectionPlatform | undefined {
  // With "auto" all three lookups run in turn until one finds an entry.
  const asked = (name: LookUp) => by === name || by === 'auto'
  const key = String(value ?? '').toLowerCase()
  // A missing value becomes NaN and an empty one 0; neither equals an id or a tab.
  const id = Number(value)
  return (asked('key') ? selectionPlatforms.find(entry => entry.key === key) : undefined)
    ?? (asked('platformId') ? selectionPlatforms.find(entry => entry.platformId === id) : undefined)
    ?? (asked('platformTab') ? selectionPlatforms.find(entry => entry.platformTab === id) : undefined)
}

/**
 * The first filled parameter decides alone: { platform: 'taobao', platform_tab: '2' } gives
 * undefined, while { platform_tab: '2' } gives 'kuaishou'.
 */
export function platformFromQuery(query: Record<string, Wanted> = {}): SelectionPlatform['key'] | undefined {
  const rules = [
    [query.platform, 'key'],
    [query.platformId ?? query.platform_id, 'platformId'],
    [query.platform_tab, 'platformTab'],
  ] as const
  const rule = rules.find(([value]) => value !== undefined && value !== '')
  return rule && findSelectionPlatform(rule[0], rule[1])?.key
}

const cacheKey = 'velquarin-selection-platform'
/** Set before the goods tab opens, which reads and removes it. */
const pendingTabKey = 'zevo-home-showTab'

interface Reach { persist: boolean, mirrorLegacy: boolean }
const everywhere: Reach = { persist: true, mirrorLegacy: true }

/**
 * Kept outside the state, so resetting the store can't lead to a second subscription.
 */
let mirrored = false

export const useSelectionPlatformStore = defineStore('selection-platform', {
  state: () => ({
    platformKey: selectionPlatforms[0].key,
    platformId: selectionPlatforms[0].platformId,
    platformTab: selectionPlatforms[0].platformTab,
    initialized: false,
    initializedSource: 'default' as 'default' | 'cache' | 'legacy-cache' | 'user',
  }),
  actions: {
    /** Keeps the order platform and this choice in step from now on. */
    installLegacyAdapter(): void {
      if (mirrored)
        return
      mirrored = true
      // Order platforms that the selection lacks, such as Taobao with 9, leave it unchanged.
      const follow = (id: number) => {
        const entry = findSelectionPlatform(id, 'platformId')
        // Equal ids also end the round trip of a change that started in this store.
        if (!entry || entry.platformId === this.platformId)
          return
        // The order platform already has this value, so it isn't sent back.
        this.applyPlatform(entry, { persist: true, mirrorLegacy: false })
        this.initializedSource = 'legacy-cache'
      }
      // `after` waits until the action has finished, and `true` keeps the subscription when the
      // component that installed it is unmounted.
      useGlobalStore().$onAction(({ name, args, after }) => {
        if (name === 'SetPlatformId')
          after(() => follow(args[0]))
      }, true)
    },

    /** Uses the profile's tab, unless the user has chosen a platform on this device before. */
    initialize(tab?: Wanted): SelectionPlatform['key'] {
      // Looked up strictly as a tab, so 1 is Douyin here; "auto" would take it for Kuaishou's id.
      const ofProfile = findSelectionPlatform(tab, 'platformTab')
      if (this.initialized) {
        // A tab that arrives after the first call still counts if that call found nothing:
        // initialize() gives 'douyin', and a later initialize(3) switches to 'weixin'.
        if (this.initializedSource === 'default' && ofProfile) {
          this.applyPlatform(ofProfile, everywhere)
          this.initializedSource = 'user'
        }
        return this.platformKey
      }
      const sources = [
        ['cache', findSelectionPlatform(storage.get(cacheKey))],
        ['legacy-cache', findSelectionPlatform(storage.get(pendingTabKey), 'key')],
        ['user', ofProfile],
      ] as const
      // The order of the sources is their priority. A stored value that matches no platform counts
      // as absent, so the next source is tried.
      const [source, entry] = sources.find(([, found]) => found) ?? ['default', undefined]
      this.initialized = true
      this.initializedSource = source
      this.applyPlatform(entry ?? selectionPlatforms[0], everywhere)
      return this.platformKey
    },

    setPlatform(value: Wanted): boolean {
      const entry = findSelectionPlatform(value)
      if (!entry)
        return false
      this.initialized = true
      this.applyPlatform(entry, everywhere)
      // Any source but 'default' stops initialize from replacing this choice with the profile's
      // tab.
      this.initializedSource = 'cache'
      return true
    },

    /** Sets the platform of the goods selection; with `mirrorLegacy` also the order platform. */
    applyPlatform({ key, platformId, platformTab }: SelectionPlatform, { persist, mirrorLegacy }: Reach): void {
      // Must come before the order platform is set, as `follow` compares its id with this one.
      this.$patch({ platformKey: key, platformId, platformTab })
      if (persist) {
        storage.set(cacheKey, key)
        storage.set(pendingTabKey, key)
      }
      // This also marks the order platform as chosen, so a default that the server sends later is
      // ignored.
      if (mirrorLegacy && mirrored)
        useGlobalStore().setPlatformIdLocal(platformId)
    },
  },
})
