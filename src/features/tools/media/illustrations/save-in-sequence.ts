export interface SaveState {
  /** In the order in which it happened. */
  saved: string[]
  failed: string[]
  /** Not in the album, those that failed among them. */
  pending: string[]
  /** The album is closed to the app: nothing more was tried. */
  isRefused: boolean
}

interface Saving<Item> {
  save: (item: Item) => Promise<unknown>
  /** Asked between two items. */
  shouldStop: () => boolean
  isPermissionError: (failure: unknown) => boolean
  onResult: (state: SaveState) => void
}

/** One item after the other; each one only once. */
export async function saveInSequence<Item extends { id: string }>(batch: readonly Item[], { save, shouldStop, isPermissionError, onResult }: Saving<Item>): Promise<SaveState> {
  const items = batch.filter(({ id }, place) => batch.findIndex(other => other.id === id) === place)
  let state: SaveState = { saved: [], failed: [], pending: items.map(({ id }) => id), isRefused: false }
  for (const item of items) {
    if (state.isRefused || shouldStop())
      break
    try {
      await save(item)
      state = { ...state, saved: [...state.saved, item.id], pending: state.pending.filter(id => id !== item.id) }
    }
    catch (failure) {
      state = { ...state, failed: [...state.failed, item.id], isRefused: isPermissionError(failure) }
    }
    onResult(state)
  }
  return state
}
