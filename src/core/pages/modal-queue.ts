import type { Page } from '@/runtime/page'
import { computed, onScopeDispose, shallowReactive, watch } from 'vue'
import { topOverlay } from '@/runtime/overlays'

/** A popup calls `ready` to be shown, and `closed` when it is done. */
export interface ModalListener {
  ready: (show: () => void) => void
  closed: () => void
}

/** Shows a page's automatic popups one at a time, in a fixed order, and only while nothing else is open. */
export class ModalQueue {
  readonly modalGroups = shallowReactive<string[][]>([])
  /** Popups that are finished; remove a key to let its popup show again. */
  readonly closedModals = shallowReactive<string[]>([])
  private readonly current = computed(() => this.modalGroups.flat().find(key => !this.closedModals.includes(key)) ?? '')
  private readonly waiting = new Map<string, () => void>()
  /** The popup that is opening or open. */
  private letThrough: { key: string } | undefined
  /** Whether a closed popup is shown again when it calls `ready` again. */
  protected readonly returns: boolean = true

  constructor(protected page?: Page) {
    watch(this.current, () => void this.advance())
    onScopeDispose(() => this.reset(), true)
  }

  get currentModalKey(): string {
    return this.current.value
  }

  listenModalBykey(key: string): ModalListener {
    return {
      // A second call replaces a waiting one; while the popup is open, it is ignored.
      ready: (show) => {
        if (this.letThrough?.key === key)
          return
        if (this.returns)
          this.makeDueAgain(key)
        this.waiting.set(key, show)
        void this.advance()
      },
      closed: () => {
        this.clearWatcher([key])
        this.updatedNextByKey(key)
      },
    }
  }

  /** Removes the waiting popups with these keys, or all. */
  clearWatcher(keys: string[] = []): void {
    for (const key of keys.length ? keys : this.waiting.keys())
      this.waiting.delete(key)
    if (!keys.length || (this.letThrough && keys.includes(this.letThrough.key)))
      this.letThrough = undefined
  }

  updatedNextByKey(key: string): void {
    if (!this.closedModals.includes(key))
      this.closedModals.push(key)
  }

  makeDueAgain(...keys: string[]): void {
    this.clearWatcher(keys)
    this.closedModals.splice(0, Infinity, ...this.closedModals.filter(key => !keys.includes(key)))
  }

  reset(): void {
    this.modalGroups.length = 0
    this.closedModals.length = 0
    this.clearWatcher()
  }

  /** Runs before a popup is shown; marking its key done skips it. */
  async beforeModalReady(_key: string): Promise<void> {
    // Waits while the page is hidden or something is open on it.
    const isFree = () => this.page?.visible !== false && !topOverlay(this.page)
    if (!isFree())
      await new Promise(resolve => watch(isFree, resolve, { once: true }))
  }

  private async advance(): Promise<void> {
    const key = this.currentModalKey
    if (!this.waiting.has(key) || this.letThrough?.key === key)
      return
    const mine = this.letThrough = { key }
    await this.beforeModalReady(key)
    if (this.letThrough !== mine)
      return
    const show = this.waiting.get(key)
    const isItsTurn = this.currentModalKey === key
    // If another popup is due by now, this one keeps waiting.
    if (isItsTurn || this.closedModals.includes(key))
      this.waiting.delete(key)
    if (show && isItsTurn)
      show()
    else
      this.letThrough = undefined
  }
}
