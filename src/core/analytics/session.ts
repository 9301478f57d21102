import { storage } from '@/phone/storage'
import { randomId } from '../figures/text'
import { number, record, text } from '../requests/answer'
import { recall } from '../requests/recall'
import { callTime } from './calls'

const sessionKey = 'vqr_track_session'
const IDLE_LIMIT = 30 * 60_000
const BACKGROUND_LIMIT = 5 * 60_000

/** A session ends after a long pause, or a shorter one in the background. It can outlive a restart of the app. */
export class TrackSession {
  /** `last`: the time of the last event. `bg`: when the app went to the background, else 0. */
  private state = recall(sessionKey, record({ id: text, last: number, bg: number })) ?? { id: '', last: 0, bg: 0 }

  /** Call it for every event in the foreground. */
  touch(): string {
    const { id, last, bg } = this.state
    const now = callTime()
    const isOver = now - last > IDLE_LIMIT || (bg !== 0 && now - bg > BACKGROUND_LIMIT)
    return this.save(isOver || !id ? randomId() : id, now)
  }

  renew(): void {
    this.save(randomId(), callTime())
  }

  onBackground(): void {
    this.save(this.state.id, callTime(), callTime())
  }

  private save(id: string, last: number, bg = 0): string {
    this.state = { id, last, bg }
    storage.set(sessionKey, this.state)
    return id
  }
}
