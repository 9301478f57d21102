/*
 * Holds the state of the editor from reading a video to saving its clip. `read` inspects the video
 * and sets the first selection; a change of selection, drag or source makes the watcher load a
 * matching cover, and only with that cover can `exportVideo` run. Files for reading and covers
 * belong to a session per video, whereas the export is a task of its own with its own release.
 * Leaving the page stops everything but waits for a running export before it frees the files.
 */
import type { ClipSelection, DragType } from './clip'
import type { Problem } from './media-errors'
import type { FilmFrame } from './use-film'
import type { ImportedVideo } from './use-video-album'
import type { MediaResult, MediaTask } from '@/phone/live-picture'
import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { listOf, neededText, number, record, text } from '@/core/requests/answer'
import { keepScreenAwake } from '@/phone/awake'
import { requestMediaAccess, startMediaTask } from '@/phone/live-picture'
import { MediaError } from '@/phone/media-work'
import { clampSelection, firstSelection, SHORTEST } from './clip'
import { problemOf } from './media-errors'
import { createMediaSession } from './media-tasks'

const readSource = record({
  sourcePath: text,
  durationMs: number,
  width: number,
  height: number,
  thumbnails: listOf(record({ path: text, timeMs: number })),
})
export type LiveSource = ReturnType<typeof readSource>

const readFrame = record({ framePath: neededText })
const readSaved = record({ assetId: neededText, format: neededText, coverPath: text })

export type LivePhase = 'idle' | 'reading' | 'editing' | 'exporting' | 'success'
const stages: Record<string, string> = { analyzing: '正在读取视频…', generating: '正在生成实况…', saving: '正在保存到相册…' }

/** Turns a video into a live picture in the album, one at a time. */
export function useLivePicture() {
  const phase = shallowRef<LivePhase>('idle')
  const source = shallowRef<LiveSource>()
  const selection = shallowRef<ClipSelection>()
  const dragging = shallowRef<DragType>()
  const problem = shallowRef<Problem>()

  /** The session of the present video; its files are kept until another video is loaded. */
  let session = createMediaSession()
  /** Releases the files of the last export. */
  let releaseSaved = () => {}

  // --- The cover --------------------------------------------------------------------------------

  /** The frame from the video; `timeMs` is the requested time. */
  const cover = shallowRef<MediaResult<{ framePath: string }> & { timeMs: number }>()
  // Compares requested times, because the frame found in the video may lie at a slightly different
  // one. During a drag it is false, so no export starts from a passing position.
  const isCoverReady = computed(() => !dragging.value && !!cover.value && cover.value.timeMs === selection.value?.coverMs)
  // Raised with each request and each change; an answer whose number is no longer the latest is
  // out of date.
  let coverQuestion = 0
  let coverTimer: ReturnType<typeof setTimeout> | undefined

  async function loadCover(): Promise<void> {
    const mine = ++coverQuestion
    const { sourcePath = '' } = source.value ?? {}
    const timeMs = selection.value?.coverMs
    if (timeMs === undefined)
      return
    try {
      const frame = await session.run({ operation: 'thumbnail', filePath: sourcePath, timeMs }, readFrame)
      // A newer request or a change has taken over, so this file would never be shown and is
      // released at once.
      if (mine !== coverQuestion)
        return frame.release()
      // The old picture is kept until the new one is there, so the preview doesn't go blank in
      // between.
      cover.value?.release()
      cover.value = { ...frame, timeMs }
      problem.value = undefined
    }
    catch (failure) {
      if (mine === coverQuestion)
        problem.value = problemOf(failure)
    }
  }

  // Raising the number makes a running request out of date. After a change the cover waits 100 ms,
  // so that quick key presses lead to one request; for a new video it loads without delay. Back at
  // the loaded cover's time, nothing is requested.
  watch([() => selection.value?.coverMs, dragging, source], ([, isDragged], [, , oldSource]) => {
    clearTimeout(coverTimer)
    coverQuestion++
    if (!isDragged && !isCoverReady.value)
      coverTimer = setTimeout(() => void loadCover(), source.value === oldSource ? 100 : 0)
  })

  // --- Reading a video --------------------------------------------------------------------------

  let reading = session
  async function read({ data: { sourcePath }, release }: ImportedVideo): Promise<void> {
    // Restored on failure, so a video that can't be read leaves the previous one, or its saved
    // result, as it was.
    const before = phase.value
    phase.value = 'reading'
    problem.value = undefined
    const next = createMediaSession()
    reading = next
    try {
      const { data } = await next.run({ operation: 'inspect', filePath: sourcePath }, readSource)
      // The timeline can't hold a clip shorter than `SHORTEST`, so such a video is refused before
      // it replaces the present one.
      if (data.durationMs < SHORTEST)
        throw new MediaError('TOO_SHORT', '请选择至少 1 秒的视频')
      if (!data.sourcePath || data.width <= 0 || data.height <= 0)
        throw new MediaError('UNSUPPORTED')
      // Only now is the new video known to be usable, so the old one's files may go. That includes
      // the old cover, which is therefore just dropped below.
      session.end()
      releaseSaved()
      session = next
      cover.value = undefined
      selection.value = firstSelection(data.durationMs)
      source.value = data
      phase.value = 'editing'
    }
    catch (failure) {
      next.end()
      phase.value = before
      problem.value = problemOf(failure)
    }
    // Reached after success and failure alike. From here on the editor uses the `sourcePath` from
    // the inspection, not the imported one.
    release()
  }

  // --- Saving -----------------------------------------------------------------------------------

  const saved = shallowRef<{ cover: string }>()
  const stage = shallowRef('')
  const percent = shallowRef<number>()
  const isCancelling = shallowRef(false)
  let saving: MediaTask<unknown> | undefined

  function follow({ stage: name = '', progress }: { stage?: string, progress?: number }) {
    // A new stage starts without a percentage. The reset comes before the progress is read, so a
    // value sent along with the stage is kept.
    if (stages[name] && name !== stage.value) {
      stage.value = name
      percent.value = undefined
    }
    if (progress !== undefined && progress >= 0 && progress <= 100)
      percent.value = Math.floor(progress)
  }

  async function save(): Promise<void> {
    if (!await requestMediaAccess('write'))
      throw new MediaError('PERMISSION_DENIED')
    // The user may cancel while the permission is being asked for. There is no task to stop yet,
    // so only this flag prevents the export.
    if (isCancelling.value)
      throw new MediaError('CANCELLED')
    // Started outside the session, so that `session.end` neither cancels it nor releases its
    // files; `releaseSaved` does that.
    const task = startMediaTask({ operation: 'export', filePath: source.value!.sourcePath, ...selection.value! }, readSaved, follow)
    saving = task
    const { data, release } = await task.result
    releaseSaved = release
    // `||` also passes over an empty path, so the loaded cover stands in when the export names
    // none.
    saved.value = { cover: data.coverPath || cover.value?.data.framePath || '' }
  }

  async function exportVideo(): Promise<void> {
    // The phase changes before the first `await`, so a second tap during an export ends here.
    if (phase.value !== 'editing' || !isCoverReady.value)
      return
    phase.value = 'exporting'
    problem.value = undefined
    stage.value = ''
    percent.value = undefined
    isCancelling.value = false
    keepScreenAwake(true)
    try {
      await save()
      phase.value = 'success'
    }
    catch (failure) {
      phase.value = 'editing'
      // Cancelling is the user's own wish and leads back to editing without a message.
      if ((failure as MediaError).code !== 'CANCELLED')
        problem.value = problemOf(failure, 'SAVE_FAILED')
    }
    saving = undefined
    keepScreenAwake(false)
  }

  /** If the picture was saved before the cancellation arrived, it is shown as saved. */
  function cancelExport(): void {
    // Set even without a task, for `save` to see once the permission is answered.
    isCancelling.value = true
    saving?.cancel()
  }

  onScopeDispose(() => {
    clearTimeout(coverTimer)
    coverQuestion++
    // A video still being read has a session that isn't the present one yet, so it must be ended
    // separately.
    if (reading !== session)
      reading.end()
    // The phone reads the video until the export has answered, so the files are released only then.
    const exported = saving?.result.catch(() => {}) ?? Promise.resolve()
    cancelExport()
    // `releaseSaved` is looked up only here, because `save` replaces it when the export answers.
    void exported.then(() => {
      releaseSaved()
      session.end()
    })
    keepScreenAwake(false)
  })

  return {
    phase,
    source,
    selection,
    dragging,
    problem,
    coverPath: computed(() => cover.value?.data.framePath ?? ''),
    isCoverReady,
    saved,
    stageText: computed(() => stages[stage.value] ?? '正在准备导出…'),
    percent,
    isCancelling,
    read,
    // Ignored outside editing, so the clip can't change under a running export.
    select(next: ClipSelection) {
      if (phase.value === 'editing')
        selection.value = clampSelection(next, source.value!.durationMs)
    },
    loadCover,
    exportVideo,
    cancelExport,
  }
}

/** A preview until the cover is loaded: the nearest loaded frame, from within the clip if possible. */
export function nearestFrame(frames: readonly FilmFrame[], { startMs, durationMs, coverMs }: ClipSelection): FilmFrame | undefined {
  // The clip's end is exclusive. With the cover at 1950 and frames at 1706 and 2194, both are 244
  // away and the first in the list is kept; without any frames the result is undefined.
  const inside = frames.filter(({ timeMs }) => timeMs >= startMs && timeMs < startMs + durationMs)
  return (inside.length ? inside : [...frames]).reduce<FilmFrame | undefined>((best, frame) =>
    best && Math.abs(best.timeMs - coverMs) <= Math.abs(frame.timeMs - coverMs) ? best : frame, undefined)
}
