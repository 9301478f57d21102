/*
 * Runs the album from opening to the chosen file. `open` returns a promise and starts `load`,
 * which asks for permission and then lists the first page through `refresh`; pictures follow a few
 * at a time. `select` imports a video, and `close` settles the promise with it, or with undefined.
 * List and pictures share one session that is replaced on refresh, so each async step remembers
 * its own and stops touching the state once that has ended.
 */
import type { Problem } from './media-errors'
import type { MediaSession } from './media-tasks'
import type { MediaResult } from '@/phone/live-picture'
import { onScopeDispose, shallowRef } from 'vue'
import { flag, listOf, neededText, number, record } from '@/core/requests/answer'
import { requestMediaAccess } from '@/phone/live-picture'
import { MediaError } from '@/phone/media-work'
import { albumProblemOf } from './media-errors'
import { createMediaSession } from './media-tasks'

export interface AlbumVideo {
  assetId: string
  durationMs: number
  /** Undefined until loaded; empty when loading has failed. */
  thumbnail?: string
}

const PAGE = 48
const AT_ONCE = 3
const PATIENCE = 30_000
/**
 * Importing gets 3 minutes instead of 30 seconds, since a whole video is copied.
 */
const IMPORT_PATIENCE = 180_000

const readPage = record({ items: listOf(record({ assetId: neededText, durationMs: number })), nextOffset: number, hasMore: flag, limited: flag })
const readFrame = record({ framePath: neededText })
const readImport = record({ sourcePath: neededText })
export type ImportedVideo = MediaResult<{ sourcePath: string }>

/** Lets the user choose one of the phone's videos, which is then copied to the app. */
export function useVideoAlbum() {
  const isOpen = shallowRef(false)
  const videos = shallowRef<AlbumVideo[]>([])
  const hasMore = shallowRef(false)
  /** The user lets the app see only some videos. */
  const isLimited = shallowRef(false)
  const isLoading = shallowRef(false)
  const isImporting = shallowRef(false)
  const problem = shallowRef<Problem>()

  let session: MediaSession = createMediaSession()
  let offset = 0
  let tryAgain = () => {}
  let choose: (video?: ImportedVideo) => void = () => {}

  function fail(failure: unknown, isList: boolean, again: () => void) {
    problem.value = albumProblemOf(failure, isList)
    // After a refusal, a retry must ask for the permission again.
    tryAgain = problem.value.code === 'PERMISSION_DENIED' ? load : again
  }

  // --- Pictures: a few at a time, in the list's order --------------------------------------------

  let running = 0
  // The videos whose picture is being loaded; without it, two runs of `pump` would pick the same
  // one.
  const asked = new Set<string>()
  /** Also loads failed pictures again. */
  function loadThumbnails() {
    videos.value = videos.value.map(video => ({ ...video, thumbnail: video.thumbnail || undefined }))
    void pump(session)
  }
  async function pump(mine: MediaSession): Promise<void> {
    const next = videos.value.find(({ assetId, thumbnail }) => thumbnail === undefined && !asked.has(assetId))
    // No new pictures are started during an import. If it fails, `select` sets them going again.
    if (!next || running >= AT_ONCE || isImporting.value || mine.isOver())
      return
    running++
    asked.add(next.assetId)
    void pump(mine)
    const thumbnail = await mine.run({ operation: 'albumThumbnail', assetId: next.assetId }, readFrame, { patience: PATIENCE })
      .then(({ data }) => data.framePath, () => '')
    // The counters were reset or are no longer used, so an ended run leaves them alone.
    if (mine.isOver())
      return
    running--
    asked.delete(next.assetId)
    // Found by id in the present list, because more videos may have been added while the picture
    // was loading.
    videos.value = videos.value.map(video => video.assetId === next.assetId ? { ...video, thumbnail } : video)
    void pump(mine)
  }

  // --- The list ---------------------------------------------------------------------------------

  async function listMore(): Promise<void> {
    const mine = session
    isLoading.value = true
    problem.value = undefined
    try {
      const { data, release } = await mine.run({ operation: 'albumList', offset, limit: PAGE }, readPage, { patience: PATIENCE, late: '读取相册超时，请重试' })
      // Only the data of a list is used, so its files can go at once.
      release()
      // More videos at an offset that doesn't advance, such as 48 after 48, would mean asking for
      // the same page forever.
      if (data.hasMore && data.nextOffset <= offset)
        throw new MediaError('READ_FAILED', '相册返回的视频信息异常，请重试')
      // Pages can overlap when the album changes between two requests, and an id must occur only
      // once in the list.
      const known = new Set(videos.value.map(({ assetId }) => assetId))
      videos.value = [...videos.value, ...data.items.filter(({ assetId }) => !known.has(assetId))]
      offset = data.nextOffset
      hasMore.value = data.hasMore
      isLimited.value = data.limited
      loadThumbnails()
    }
    catch (failure) {
      // After the end, the messages and the loading state belong to a newer session or a closed
      // album.
      if (!mine.isOver())
        fail(failure, true, listMore)
    }
    if (!mine.isOver())
      isLoading.value = false
  }

  /** Loads the list from the start, without asking for the permission. */
  function refresh(): void {
    // Ended first, so that runs still under way can't add to the emptied list. They no longer
    // lower `running`, hence the reset.
    session.end()
    session = createMediaSession()
    running = offset = 0
    asked.clear()
    videos.value = []
    hasMore.value = isLimited.value = isImporting.value = false
    void listMore()
  }

  async function load(): Promise<void> {
    const mine = session
    isLoading.value = true
    problem.value = undefined
    // Turns a refusal and a failed request alike into a value; undefined means that access is
    // allowed.
    const refusal = await requestMediaAccess('read').then(isAllowed => isAllowed ? undefined : new MediaError('PERMISSION_DENIED'), (failure: unknown) => failure)
    if (mine.isOver())
      return
    if (!refusal)
      return refresh()
    isLoading.value = false
    fail(refusal, true, load)
  }

  // --- Choosing ---------------------------------------------------------------------------------

  function close(video?: ImportedVideo): void {
    // This also releases the pictures' files, so the list that points to them is emptied as well.
    session.end()
    isOpen.value = isLoading.value = isImporting.value = false
    videos.value = []
    choose(video)
  }

  let cancelImport = () => {}
  async function select(assetId: string): Promise<void> {
    // One import at a time, as `cancelImport` can stop only the latest.
    if (isImporting.value)
      return
    isImporting.value = true
    problem.value = undefined
    const mine = session
    // A session of its own, because the file is needed after the album has closed.
    const importing = createMediaSession()
    // `stop` stays bound to this import, even if a later one replaces `cancelImport`.
    const stop = cancelImport = () => importing.end()
    try {
      const video = await importing.run({ operation: 'albumImport', assetId }, readImport, { patience: IMPORT_PATIENCE, late: '读取视频超时，请重试' })
      // The album was closed just as the file arrived; nobody will take it, so it is released.
      if (mine.isOver())
        return stop()
      // The import's session is left open on purpose of its file: `release` passes to whoever
      // called `open`.
      close(video)
    }
    catch (failure) {
      if (mine.isOver())
        return
      isImporting.value = false
      fail(failure, false, () => void select(assetId))
      loadThumbnails()
    }
  }

  function cancel(): void {
    // Once the album is closed its promise is settled, so a later call, such as on leaving the
    // page, does nothing.
    if (!isOpen.value)
      return
    // Must come before `close`, which clears `isImporting` and would leave the import running.
    if (isImporting.value)
      cancelImport()
    close()
  }
  onScopeDispose(cancel)

  return {
    isOpen,
    videos,
    hasMore,
    isLimited,
    isLoading,
    isImporting,
    problem,
    /** Resolves to undefined when the user goes back. The caller must release the file. */
    open(): Promise<ImportedVideo | undefined> {
      // A closed album leaves an ended session behind, in which every request would be rejected.
      session = createMediaSession()
      isOpen.value = true
      void load()
      return new Promise(resolve => choose = resolve)
    },
    select,
    // The checks keep repeated scrolling from requesting the same offset twice.
    more: () => void (hasMore.value && !isLoading.value && !isImporting.value && listMore()),
    retry: () => tryAgain(),
    /** Call it when the user may have allowed other videos. */
    refresh: () => void (isOpen.value && !isImporting.value && refresh()),
    cancel,
  }
}
export type VideoAlbumState = ReturnType<typeof useVideoAlbum>
