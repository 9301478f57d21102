import { todayText } from '@/core/figures/dates'
import { ModalQueue } from '@/core/pages/modal-queue'
import { storage } from '@/phone/storage'
import { frontPage } from '@/runtime/navigation'
import { PlatformId } from '@/trade/platforms/platforms'

const GATE = 'page-await5s'
const showcaseAutoModalKeys = ['ShowcaseUpModal', 'Showcase1000ClearModal', 'ShowcaseReduceProductModal']
const always = ['VersionNotice', 'DefaultAdModal', 'FollowVQRMP', 'NewStyleGuideModal', 'AccountErrorModal']

/** The popups that open at once, and those that wait until the page has been open for some seconds. */
function platformModalGroups(platformId: number): { immediate: string[], gated: string[] } {
  return platformId === PlatformId.DOUYIN
    ? { immediate: [...always, 'ShowcaseUpModal'], gated: ['Showcase1000ClearModal', 'ShowcaseReduceProductModal'] }
    : { immediate: always, gated: [] }
}

/** One showcase popup each time the app runs is enough. */
let showcaseModalShown = false

/** The popups of the orders tab. */
export class OrderHomeModalQueueClass extends ModalQueue {
  /** A closed popup returns only after `makeDueAgain`. */
  protected override readonly returns = false
  private immediateModals: string[] = []
  private await5sModals: string[] = []
  private beforeAwait5sKeys: string[] = []
  /** A gated or showcase popup has opened since the page was last shown. */
  private hasShowAwait5 = false
  private gateTimer: ReturnType<typeof setTimeout> | undefined

  updateModalsData(): void {
    this.modalGroups.splice(0, Infinity, this.immediateModals, this.beforeAwait5sKeys, this.await5sModals)
  }

  onPlatformChange(platformId: number): void {
    const { immediate, gated } = platformModalGroups(platformId)
    this.immediateModals = immediate
    this.await5sModals = gated
    this.updateModalsData()
    this.makeDueAgain('DefaultAdModal', 'AccountErrorModal')
  }

  /** The gate opens six seconds later. */
  onPageShow(): void {
    this.page = frontPage()
    clearTimeout(this.gateTimer)
    this.hasShowAwait5 = false
    this.beforeAwait5sKeys = [GATE]
    this.updateModalsData()
    this.gateTimer = setTimeout(() => {
      this.beforeAwait5sKeys = []
      this.updateModalsData()
    }, 6000)
  }

  onPageHide(): void {
    clearTimeout(this.gateTimer)
    this.makeDueAgain('FollowVQRMP', 'ShowcaseUpModal')
  }

  /** Holds the queue while the app's own update popup may still come. */
  versionUpdateModal(): void {
    const { closed } = this.listenModalBykey('VersionNotice')
    const start = Date.now()
    const check = setInterval(() => {
      if (storage.get('app-await-update-modal') && Date.now() - start < 7000)
        return
      clearInterval(check)
      closed()
    }, 500)
  }

  override reset(): void {
    clearTimeout(this.gateTimer)
    super.reset()
  }

  override async beforeModalReady(key: string): Promise<void> {
    await super.beforeModalReady(key)
    const isShowcase = showcaseAutoModalKeys.includes(key)
    if (this.currentModalKey !== key || (!isShowcase && !this.await5sModals.includes(key)))
      return
    const dayKey = `order-home-showcase-modal-auto-show-${key}`
    const shownToday = isShowcase && (showcaseModalShown || storage.get(dayKey) === todayText())
    if (this.hasShowAwait5 || shownToday)
      return this.updatedNextByKey(key)
    if (isShowcase) {
      showcaseModalShown = true
      storage.set(dayKey, todayText())
    }
    this.hasShowAwait5 = true
  }
}

export const OrderHomeModalQueue = new OrderHomeModalQueueClass()
