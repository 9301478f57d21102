import type { ClipMaterialRequest } from '../downloads/tasks'
import type { Slice } from './slices'
import { push } from '@/runtime/navigation'
import { useOpener } from '@/runtime/page'

/** With this event a page passes the material to the page that it opens. */
const EVENT = 'liveSlice-materialInfo'
const area = '/subpackages/packageForLiveSlice'

export const MARKET_PATH = `${area}/talent-market/main`
export const DOWNLOADS_PATH = `${area}/material-download-list/main`

async function openWith(path: string, payload: unknown): Promise<void> {
  const opened = await push(path)
  if (opened.ok)
    opened.page.channel.emit(EVENT, { payload })
}

/** A whole live stream has no stretch: both times are 0. */
export const openClipEditor = (stretch: ClipMaterialRequest) => openWith(`${area}/material-editing/main`, stretch)
export const openPreview = (slice: Slice) => openWith(`${area}/material-preview/main`, slice)

export function onHandedOver<Payload extends ClipMaterialRequest | Slice>(receive: (payload: Payload) => void): void {
  useOpener<{ [EVENT]: { payload: Payload } }>().on(EVENT, ({ payload }) => receive(payload))
}
