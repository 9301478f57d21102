import { onScopeDispose } from 'vue'

/** Receives the events of all video players. Nothing is counted yet; to count plays, do it here. */
interface VideoPlayTracker {
  onPlay: (event?: unknown, video?: { src: string }) => void
  onTimeupdate: (event?: unknown) => void
  onLoadedmetadata: (event?: unknown, video?: { src: string }) => void
  onEnded: (event?: unknown) => void
  /** Call it when the page closes. */
  finish: () => void
}

const ignore = () => {}
const noopVideoTracker: VideoPlayTracker = { onPlay: ignore, onTimeupdate: ignore, onLoadedmetadata: ignore, onEnded: ignore, finish: ignore }

const getVideoPlayTracker = (): VideoPlayTracker => noopVideoTracker

/** Ends with the calling component. */
export function useVideoPlayTracker(): VideoPlayTracker {
  const tracker = getVideoPlayTracker()
  onScopeDispose(tracker.finish)
  return tracker
}
