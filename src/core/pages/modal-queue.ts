import type { Page } from '@/runtime/page'
import { computed, onScopeDispose, shallowReactive, watch } from 'vue'
import { topOverlay } from '@/runtime/overlays'

/** With it a popup asks to be shown, and says that it is done. */
export interface ModalListener {
  ready: (show: () => void) => void
  closed: () => void
}

/** Popups that a page may open by itself come one at a time, in a fixed order, and only over the bare page. */
export class ModalQueue {
  readonly modalGroups = shallowReactive<string[][]>([])
  /** Keys that are done; taking one out makes it due again. */
  readonly closedModals = shallowReactive<string[]>([])
  private readonly current = computed(() => this.modalGroups.flat().find(key => !this.closedModals.includes(key)) ?? '')
  private readonly waiting = new Map<string, () => void>()
  /** On its way to the screen, or there. */
  private letThrough: { key: string } | undefined
  /** Popups that are done are due again when they ask anew. */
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
      // Asking again while it waits replaces the wish; once it was let through it has to close first.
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

  /** Forgets who waits under these keys, or everybody. */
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
    // Nobody is interrupted in a sheet that they opened, and what they can't see waits until they are back.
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
    // One that another has overtaken goes on waiting.
    if (isItsTurn || this.closedModals.includes(key))
      this.waiting.delete(key)
    if (show && isItsTurn)
      show()
    else
      this.letThrough = undefined
  }
}
