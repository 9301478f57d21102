/*
 * Turns page changes into page_view and page_leave events and passes them to the given callback.
 * 'show' enters a page; the other changes leave it, if one is open. What is remembered in between
 * decides the duration, the referrer and whether a view counts as resumed.
 */
import type { Properties } from './calls'
import type { PageChange } from '@/runtime/navigation'
import type { Query } from '@/runtime/types'
import { callTime } from './calls'

/** Reports when pages are entered and left, and knows the page to which other events belong. */
export class PageViews {
  current = { page_key: '', page_path: '', page_title: '', referrer_page: '' }
  /** 0 while no page is visible. */
  private enteredAt = 0
  private referrer = ''
  private wasAway = false

  constructor(private readonly track: (event: string, properties: Properties) => void) {}

  change({ route, options }: { route: string, options: Query }, change: PageChange): void {
    if (change === 'show')
      this.enter(route, options)
    else if (this.enteredAt)
      this.leave(change)
  }

  private enter(route: string, options: Query): void {
    const isBack = this.wasAway && route === this.current.page_key
    this.wasAway = false
    const query = Object.entries(options).map(pair => pair.join('=')).join('&')
    // Set before `track` runs, because TrackModule reads `current` for the record.
    this.current = { page_key: route, page_path: query ? `${route}?${query}` : route, page_title: '', referrer_page: this.referrer }
    this.enteredAt = callTime()
    this.track('page_view', { view_type: isBack ? 'resume' : 'enter' })
  }

  private leave(change: Exclude<PageChange, 'show'>): void {
    const leave_type = { cover: 'route', background: 'hide', close: 'close' }[change]
    this.track('page_leave', { duration_ms: callTime() - this.enteredAt, leave_type })
    // A page that is covered and then goes to the background is thus left only once.
    this.enteredAt = 0
    // The referrer stays as it was, so a resumed page names the same one as before.
    if (change === 'background')
      this.wasAway = true
    else
      this.referrer = this.current.page_key
  }
}
