import { send } from '@/phone/http'
import { storage } from '@/phone/storage'
import { apiV3Base, appClientKey } from '@/settings'
import { randomId } from '../figures/text'
import { LoginTokenStore } from '../login/login-token'
import { flag, listOf, neededText, number, record } from '../requests/answer'
import { recall } from '../requests/recall'

const queueKey = 'vqr_track_queue'
const MOST_KEPT = 200
const MOST_SENT = 50
const RETRY_DELAYS = [2000, 4000, 8000]

/** The first `len` events of the queue. They keep one id until the collector has accepted or refused them. */
interface Batch { id: string, len: number, sent: boolean }

const readBatch = record({ id: neededText, len: number, sent: flag })

/** If only the batch is damaged, the events are kept. */
function readQueue(value: unknown): { buf: object[], pending: Batch | null } {
  const given = Array.isArray(value) ? { buf: value } : value as { buf?: unknown, pending?: unknown }
  const buf = listOf(event => event as object)(given.buf).slice(-MOST_KEPT)
  try {
    const pending = readBatch(given.pending)
    return { buf, pending: Number.isInteger(pending.len) && pending.len > 0 && pending.len <= buf.length ? pending : null }
  }
  catch {
    return { buf, pending: null }
  }
}

/** Resolves with 0 when there was no answer. */
function upload(events: object[], id: string, isRetry: boolean): Promise<number> {
  const authorization = LoginTokenStore.getHttpAuthorization()
  return send({
    url: `${apiV3Base}/api/track/v2/event/collect`,
    method: 'POST',
    headers: {
      'D-Client-Key': appClientKey,
      'D-Batch-Id': id,
      ...isRetry && { 'D-Batch-Retry': '1' },
      ...authorization && { Authorization: authorization },
    },
    body: { events, sdk_version: '0.3.8' },
    timeout: 10_000,
  }).response.then(answer => answer.statusCode, () => 0)
}

/**
 * Events that wait for upload, also across starts of the app. One batch is sent at a time; by its id, the collector
 * recognises a repeated one.
 */
export class TrackQueue {
  private readonly buf: object[]
  private pending: Batch | null
  private sending = false
  private timer: ReturnType<typeof setTimeout> | undefined
  /** Failed uploads since the last batch was accepted or given up. */
  private failures = 0
  /** Those failures that the collector answered. */
  private refusals = 0
  private params = { maxBatch: 30, flushInterval: 30_000 }

  constructor() {
    const { buf, pending } = recall(queueKey, readQueue) ?? { buf: [], pending: null }
    this.buf = buf
    this.pending = pending
  }

  applyRemoteParams(params: Partial<TrackQueue['params']>): void {
    Object.assign(this.params, params)
  }

  push(event: object): void {
    this.buf.push(event)
    this.drop(Math.max(this.buf.length - MOST_KEPT, 0))
    this.save()
    if (this.buf.length >= this.params.maxBatch && !this.failures)
      void this.flush()
    else if (!this.timer)
      this.schedule(this.params.flushInterval)
  }

  async flush(): Promise<void> {
    if (this.sending || !this.buf.length)
      return
    clearTimeout(this.timer)
    this.timer = undefined
    this.sending = true
    const batch = this.pending ??= { id: randomId(), len: Math.min(this.buf.length, MOST_SENT), sent: false }
    const isRetry = batch.sent
    batch.sent = true
    this.save()
    const status = await upload(this.buf.slice(0, batch.len), batch.id, isRetry)
    this.sending = false

    if (!this.isSettled(status))
      return this.schedule(RETRY_DELAYS[this.failures - 1] ?? this.params.flushInterval)
    this.failures = 0
    this.refusals = 0
    // The queue may have been full meanwhile and have dropped a part of the batch.
    this.drop(this.pending?.len ?? 0)
    this.save()
    if (this.buf.length)
      this.schedule(0)
  }

  /** True when the batch was accepted, refused for good, or refused too often. Without a network, events wait. */
  private isSettled(status: number): boolean {
    if ((status >= 200 && status < 300) || (status >= 400 && status < 500 && status !== 429))
      return true
    this.failures++
    if (status)
      this.refusals++
    return this.refusals > RETRY_DELAYS.length
  }

  /** Removes the oldest events from the queue and from the pending batch. */
  private drop(count: number): void {
    this.buf.splice(0, count)
    if (!this.pending)
      return
    this.pending.len -= count
    if (this.pending.len <= 0)
      this.pending = null
  }

  private schedule(delay: number): void {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => {
      this.timer = undefined
      void this.flush()
    }, delay)
  }

  private save(): void {
    storage.set(queueKey, { buf: this.buf, pending: this.pending })
  }
}
