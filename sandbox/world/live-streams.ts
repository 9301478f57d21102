import type { Goods } from './goods'
import type { Streamer } from './slices'
import { avatarOf } from '../pictures'
import { goods } from './goods'
import { randomOf } from './random'
import { streamers } from './slices'
import { DAY, midnightOf } from './time'

/** A live session of a streamer; the company uses clips of it to sell the goods. */
export interface LiveStream {
  id: string
  streamer: Streamer
  name: string
  /** ms */
  startedAt: number
  /** 0: still live. */
  endedAt: number
  goods: Goods[]
}

const HOUR = DAY / 24
const names = ['晚八点厨房开火，新品试吃专场', '周末囤货日', '产地溯源直播：跟着主播去看工厂，边走边播一整个下午不下线', '宠粉专场', '']

/** The products that a streamer explains in their sessions. */
export const poolOf = (streamer: Streamer): Goods[] => {
  const first = randomOf(`pool ${streamer.id}`).between(0, goods.length - 1)
  return Array.from({ length: streamer.goods }, (_, index) => goods[(first + index * 7) % goods.length]!)
}

/** The latest first. */
export function liveStreamsOf(streamer: Streamer): LiveStream[] {
  const pool = poolOf(streamer)
  const today = midnightOf(Date.now())
  return Array.from({ length: streamer.sessions }, (_, index) => {
    const random = randomOf(`live ${streamer.id} ${index}`)
    const startedAt = today - index * DAY + random.between(-4, 0) * HOUR - 40 * 60_000
    return {
      id: `${streamer.id}${String(900 - index)}`,
      streamer,
      name: names[index % names.length]!,
      startedAt,
      endedAt: index ? startedAt + random.between(40, 300) * 60_000 : 0,
      goods: pool.filter(() => random.chance(0.4)),
    }
  })
}

export const liveStreamOf = (id: string): LiveStream | undefined =>
  streamers.flatMap(liveStreamsOf).find(live => live.id === id)

/** The parts of the session in which a product was explained. */
export function periodsOf(live: LiveStream, product: Goods) {
  const random = randomOf(`period ${live.id} ${product.id}`)
  return Array.from({ length: random.between(1, 4) }, (_, index) => {
    const start = Math.floor(live.startedAt / 1000) + index * 1500 + random.between(60, 900)
    const seconds = random.pick([47, 59, 61, 120, 283])
    return {
      period_id: `${live.id}${product.id.slice(-4)}${index}`,
      product_id: product.id,
      product_title: product.title,
      // The pictures of the sandbox follow from the path.
      video_url: `${product.cover.replace('.png', '')}-slice${index}.mp4?v_start=${start % 3600}`,
      video_size: seconds * 90,
      time_start: start,
      time_end: start + seconds,
      period_duration: seconds,
    }
  })
}

export const anchorOf = ({ id, nickname, followers }: Streamer) => ({ id, avatar: avatarOf(nickname), nickname, follower_count: followers })
