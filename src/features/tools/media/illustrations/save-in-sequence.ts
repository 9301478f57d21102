export interface SaveState {
  /** Ids in the order of saving. */
  saved: string[]
  failed: string[]
  /** Ids that aren't in the album yet, including the failed ones. */
  pending: string[]
  /** The app may not use the album, so the save has stopped. */
  isRefused: boolean
}

interface Saving<Item> {
  save: (item: Item) => Promise<unknown>
  /** Called before each item. */
  shouldStop: () => boolean
  isPermissionError: (failure: unknown) => boolean
  onResult: (state: SaveState) => void
}

/** Saves one item after the other, each one only once. */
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
