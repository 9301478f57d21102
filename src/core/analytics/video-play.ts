import { onScopeDispose } from 'vue'

/** Hears what videos do on the pages that play them. The one place to count plays, should they ever be counted. */
interface VideoPlayTracker {
  onPlay: (event?: unknown, video?: { src: string }) => void
  onTimeupdate: (event?: unknown) => void
  onLoadedmetadata: (event?: unknown, video?: { src: string }) => void
  onEnded: (event?: unknown) => void
  /** The page goes away. */
  finish: () => void
}

const ignore = () => {}
const noopVideoTracker: VideoPlayTracker = { onPlay: ignore, onTimeupdate: ignore, onLoadedmetadata: ignore, onEnded: ignore, finish: ignore }

const getVideoPlayTracker = (): VideoPlayTracker => noopVideoTracker

/** For as long as the calling component lives. */
export function useVideoPlayTracker(): VideoPlayTracker {
  const tracker = getVideoPlayTracker()
  onScopeDispose(tracker.finish)
  return tracker
}
