import { send } from '@/phone/http'
import { storage } from '@/phone/storage'
import { apiV3Base, appClientKey } from '@/settings'
import { recall } from '../requests/recall'

const configKey = 'vqr_track_config'
const POLL_INTERVAL = 30 * 60_000
/** Shares are counted in units of 1/10000. */
const ALL = 10_000

type Fields = Record<string, unknown>

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null && !Array.isArray(value)
const fieldsOf = (value: unknown): Fields => isFields(value) ? value : {}
const numberOr = (value: unknown, fallback: number) => typeof value === 'number' && Number.isFinite(value) ? value : fallback
const textOr = (value: unknown, fallback: string) => typeof value === 'string' ? value : fallback
const textsOf = (value: unknown) => Array.isArray(value) ? value.filter(item => typeof item === 'string') : []
const inRange = (value: number, least: number, most: number) => value >= least && value <= most ? value : undefined

function parseMap(text: string): Fields {
  try {
    return fieldsOf(JSON.parse(text))
  }
  catch {
    return {}
  }
}

/** A field of the wrong type counts as missing. */
export const sanitizeTrackConfig = (given: Fields) => ({
  /** The share of phones whose events are sent. */
  sample_rate: numberOr(given.sample_rate, ALL),
  event_blocklist: textsOf(given.event_blocklist),
  /** If this isn't empty, only these events are sent. */
  event_allowlist: textsOf(given.event_allowlist),
  /** JSON: page key, or start of a page's path → business line. */
  page_biz_line_map: textOr(given.page_biz_line_map, '{}'),
  /**
   * JSON: exposure key → `full_head`, the number of first positions that are always reported, and `rate`, the share of
   * phones that report the others.
   */
  expose_rules: textOr(given.expose_rules, '{}'),
  version: numberOr(given.version, 0),
  flush_interval_ms: numberOr(given.flush_interval_ms, 0),
  max_batch: numberOr(given.max_batch, 0),
})

/** A number from 0 to 9999, always the same for the same text. */
export function trackHash(text: string): number {
  let hash = 0
  for (let place = 0; place < text.length; place++)
    hash = (Math.imul(31, hash) + text.charCodeAt(place)) | 0
  return Math.abs(hash) % ALL
}

/** The collector's settings, loaded at the start and every half an hour. */
export class TrackRemoteConfig {
  private config = sanitizeTrackConfig(recall(configKey, fieldsOf) ?? {})
  private bizLines = parseMap(this.config.page_biz_line_map)
  private exposeRules = parseMap(this.config.expose_rules)

  /** `onChange` is called after every new configuration. */
  start(onChange: () => void): void {
    const ask = () => this.fetch().then(isNew => isNew && onChange(), () => {})
    void ask()
    setInterval(ask, POLL_INTERVAL)
  }

  private async fetch(): Promise<boolean> {
    const { statusCode, data } = await send({
      url: `${apiV3Base}/api/track/v2/sdk/config`,
      headers: { 'D-Client-Key': appClientKey },
      timeout: 10_000,
    }).response
    const answer = fieldsOf(data)
    const given = fieldsOf(answer.data ?? answer)
    if (statusCode < 200 || statusCode > 299 || typeof given.version !== 'number' || given.version === this.config.version)
      return false
    this.config = sanitizeTrackConfig(given)
    this.bizLines = parseMap(this.config.page_biz_line_map)
    this.exposeRules = parseMap(this.config.expose_rules)
    storage.set(configKey, this.config)
    return true
  }

  /** The sample is taken by phone: each one sends all allowed events, or none. */
  shouldTrack(event: string, anonymousId: string): boolean {
    const { sample_rate, event_allowlist, event_blocklist } = this.config
    return (!event_allowlist.length || event_allowlist.includes(event))
      && !event_blocklist.includes(event)
      && trackHash(anonymousId) < sample_rate
  }

  exposeAllowed(exposeKey: string, position: number, anonymousId: string): boolean {
    const rule = this.exposeRules[exposeKey]
    return !isFields(rule)
      || (position >= 1 && position <= numberOr(rule.full_head, 0))
      || trackHash(`${anonymousId}:${exposeKey}`) < numberOr(rule.rate, 0)
  }

  /** Values outside the allowed range are ignored. */
  batchParams() {
    return {
      flushInterval: inRange(this.config.flush_interval_ms, 1000, 300_000),
      maxBatch: inRange(this.config.max_batch, 1, 50),
    }
  }

  resolveBizLine(pageKey: string, pagePath: string): string {
    const beginning = Object.keys(this.bizLines).find(key => pagePath.startsWith(key))
    return textOr(this.bizLines[pageKey], '') || textOr(this.bizLines[beginning ?? ''], '')
  }
}
