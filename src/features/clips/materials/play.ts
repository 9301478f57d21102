import type { PlayMediaItem, PlayPageInfo } from '@/trade/clips/material'
import { push } from '@/runtime/navigation'
import { useMaterialStore } from '@/trade/clips/material'

const PLAYER = '/subpackages/packageForMaterial/material-player/main'

/** Shows videos and pictures on the whole screen, beginning with the one at index `current`. */
export function openPlayer(info: PlayPageInfo, media: PlayMediaItem[], current = 0): void {
  const store = useMaterialStore()
  store.setPlayPageInfo(info)
  store.setPlayPageMediaList(media)
  void push(`${PLAYER}?current=${current}`)
}

export const openBeginnersGuide = () => push(`${PLAYER}?current=0&localDataKey=GuidebookForBeginners`)
