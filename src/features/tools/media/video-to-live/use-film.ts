/*
 * Keeps a bounded set of pictures for the film strip and publishes them sorted by time. `show`
 * stores the window and, after a short delay, `pump` asks for the times of its cells that are
 * still missing, two at once. Each answer goes through `keep` into the cache and starts the next
 * request. A new video ends the session, so answers for the old one no longer count.
 */
import type { TimelineWindow } from './clip'
import type { MediaSession } from './media-tasks'
import type { LiveSource } from './use-live-picture'
import type { MediaResult } from '@/phone/live-picture'
import { onScopeDispose, shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'
import { neededText, number, record } from '@/core/requests/answer'
import { filmCells } from './clip'
import { createMediaSession } from './media-tasks'

export interface FilmFrame { timeMs: number, path: string }

const AT_ONCE = 2
const KEPT = 32
const PATIENCE = 30_000

export const readTimedFrame = record({ framePath: neededText, timeMs: number })

/** Pictures for the timeline, loaded for the visible part of the video while the timeline is visible. */
export function useFilm(source: () => LiveSource | undefined, isInSight: () => boolean) {
  const frames = shallowRef<FilmFrame[]>([])
  let session: MediaSession = createMediaSession()
  let shown: TimelineWindow = { start: 0, length: 0 }
  let running = 0
  /** Pictures by the requested time, the most recently used last. */
  const cache = new Map<number, FilmFrame & Partial<MediaResult<unknown>>>()
  const failed = new Set<number>()

  const wanted = () => {
    const video = source()
    return video && shown.length ? filmCells(shown, video.durationMs).map(({ timeMs }) => timeMs) : []
  }
  const publish = () => { frames.value = [...cache.values()].sort((a, b) => a.timeMs - b.timeMs) }

  // A `Map` is walked in order of insertion, so the least recently used pictures go first. Those
  // in the present window are passed over, and the video's own thumbnails have no `release`.
  function keep(time: number, frame: FilmFrame & Partial<MediaResult<unknown>>) {
    cache.set(time, frame)
    const needed = new Set(wanted())
    for (const [old, { release }] of cache) {
      if (cache.size <= KEPT)
        break
      if (needed.has(old))
        continue
      cache.delete(old)
      release?.()
    }
    publish()
  }

  const loading = new Set<number>()
  // Starts at most one request, then calls itself to fill the other place, and again when the
  // answer is in. `mine` ties a run to its session, so a late one can't change the counters of the
  // next.
  async function pump(mine = session): Promise<void> {
    const video = source()
    const next = wanted().find(time => !cache.has(time) && !loading.has(time) && !failed.has(time))
    if (!video || next === undefined || running >= AT_ONCE || !isInSight() || mine.isOver())
      return
    // Both must be noted before the nested call, or it would pick the same time again.
    running++
    loading.add(next)
    void pump(mine)
    // A failure or timeout becomes undefined and the time is put in `failed`; without that, `pump`
    // would request it again at once.
    const result = await mine.run({ operation: 'thumbnail', filePath: video.sourcePath, timeMs: next }, readTimedFrame, { patience: PATIENCE }).catch(() => undefined)
    // `reset` has already set `running` to 0, so lowering it here would let too many requests run
    // later.
    if (mine.isOver())
      return
    running--
    loading.delete(next)
    if (result)
      keep(next, { timeMs: result.data.timeMs, path: result.data.framePath, release: result.release })
    else
      failed.add(next)
    void pump(mine)
  }
  const load = debounce(() => void pump(), 160)

  function reset() {
    session.end()
    session = createMediaSession()
    running = 0
    loading.clear()
    failed.clear()
  }
  watch(source, (video) => {
    reset()
    cache.clear()
    // Stored under their own times, so they spare a request only where that equals a cell's time.
    video?.thumbnails.forEach(frame => cache.set(frame.timeMs, frame))
    publish()
    load()
  }, { immediate: true })
  watch(isInSight, load)
  onScopeDispose(() => session.end())

  return {
    frames,
    show(window: TimelineWindow) {
      shown = window
      // Moving the window gives failed pictures another chance.
      failed.clear()
      for (const time of wanted()) {
        const frame = cache.get(time)
        // Deleting and setting again moves the picture to the end of the map, where it is removed
        // last.
        if (frame && cache.delete(time))
          cache.set(time, frame)
      }
      load()
    },
  }
}
