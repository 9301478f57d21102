/*
 * Turns calls from the app into flat event records and hands them to the upload queue. `track`
 * first asks the remote configuration whether the event may be sent, then adds identity, session,
 * current page and context as they are at that moment. Page changes reach `track` through
 * `PageViews`, exposures after a filter by position. The anonymous id and the identity are kept in
 * storage and outlive a restart.
 */
import type { ExposedItem, Properties, Tracker } from './calls'
import type { PageChange } from '@/runtime/navigation'
import type { Query } from '@/runtime/types'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { buildId } from '@/settings'
import { randomId } from '../figures/text'
import { record, text } from '../requests/answer'
import { recall } from '../requests/recall'
import { callTime } from './calls'
import { PageViews } from './page-views'
import { TrackQueue } from './queue'
import { TrackRemoteConfig } from './remote-config'
import { TrackSession } from './session'

const anonymousIdKey = 'vqr_track_aid'
const identityKey = 'vqr_track_identity'
const LONGEST_PROPERTIES = 8192

/** Identifies this installation. */
function readAnonymousId(): string {
  const known = storage.get<string>(anonymousIdKey)
  const id = known || randomId()
  if (!known)
    storage.set(anonymousIdKey, id)
  return id
}

function describeDevice() {
  const { platform, brand, model, osVersion } = getSystemInfo()
  return {
    platform: platform === 'ios' ? 'app-ios' : 'app-android',
    device: { device_brand: brand, device_model: model, os_version: osVersion },
  }
}

const present = (properties: Properties): Properties =>
  Object.fromEntries(Object.entries(properties).filter(([, value]) => value !== undefined))

function propertiesText(properties: Properties): string {
  try {
    const written = JSON.stringify(properties)
    // JSON cut off at the limit couldn't be parsed, so longer properties are dropped whole; the
    // event itself is still sent.
    return written.length > LONGEST_PROPERTIES ? '{}' : written
  }
  catch {
    return '{}'
  }
}

/** Creates the records that are sent to the collector. */
export class TrackModule implements Tracker {
  private readonly anonymousId = readAnonymousId()
  private identity = recall(identityKey, record({ distinct_id: text, company_id: text })) ?? { distinct_id: '', company_id: '' }
  private readonly phone = describeDevice()
  private readonly session = new TrackSession()
  private readonly queue = new TrackQueue()
  private readonly config = new TrackRemoteConfig()
  private readonly pages = new PageViews((event, properties) => this.track(event, properties))
  private context: Parameters<Tracker['setContext']>[0] = {}
  private registered: Properties = {}

  constructor() {
    // Settings out of range come as undefined; without `present` they would overwrite the queue's
    // own defaults.
    const tune = () => this.queue.applyRemoteParams(present(this.config.batchParams()))
    // Applies the kept configuration at once, as `start` calls back only after a new one.
    tune()
    this.config.start(tune)
  }

  track(event: string, properties: Properties = {}): void {
    // An event that is filtered out returns before `touch`, so it doesn't prolong the session.
    if (!event || !this.config.shouldTrack(event, this.anonymousId))
      return
    // The event's own values win over registered ones. The two names taken out here become fields
    // of the record, not part of its `properties`.
    const { goods_ids, target_platform, ...own } = { ...this.registered, ...present(properties) }
    const { context, pages: { current: page } } = this
    this.queue.push({
      event,
      distinct_id: this.identity.distinct_id,
      anonymous_id: this.anonymousId,
      session_id: this.session.touch(),
      company_id: this.identity.company_id,
      platform: this.phone.platform,
      app_version: buildId,
      biz_line: context.biz_line || this.config.resolveBizLine(page.page_key, page.page_path),
      ...page,
      scene: context.scene ?? '',
      module: context.module ?? '',
      target_platform: text(target_platform) || (context.target_platform ?? ''),
      properties: propertiesText(own),
      ts_client: callTime(),
      ...Array.isArray(goods_ids) && goods_ids.length && { goods_ids: goods_ids.map(String) },
      ...this.phone.device,
    })
  }

  trackExposure(event: string, exposeKey: string, items: ExposedItem[], describe: (items: ExposedItem[]) => Properties): void {
    // With a `full_head` of 3, positions 1 to 3 pass on every phone; from 4 on, and for the
    // unknown position 0, the phone's hash decides.
    const reported = items.filter(({ position }) => this.config.exposeAllowed(exposeKey, position, this.anonymousId))
    if (reported.length)
      this.track(event, describe(reported))
  }

  trackPage(page: { route: string, options: Query }, change: PageChange): void {
    this.pages.change(page, change)
  }

  register(properties: Properties): void {
    Object.assign(this.registered, properties)
  }

  clearRegister(names = Object.keys(this.registered)): void {
    names.forEach(name => delete this.registered[name])
  }

  setContext(context: Parameters<Tracker['setContext']>[0]): void {
    Object.assign(this.context, context)
  }

  identify(userId: string, companyId = ''): void {
    // An upload started here reads the login authorization before `flush` first waits, so it uses
    // the one held now.
    void this.queue.flush()
    if (userId !== this.identity.distinct_id)
      this.session.renew()
    this.identity = { distinct_id: userId, company_id: companyId }
    storage.set(identityKey, this.identity)
  }

  reset(): void {
    this.identify('')
  }

  onForeground(): void {
    this.session.touch()
  }

  onBackground(): void {
    // Comes after the last event of the visit: a later `track` would call `touch`, which sets the
    // background time back to 0, and the shorter limit would no longer apply.
    this.session.onBackground()
    void this.queue.flush()
  }
}
