import type { PlayMediaItem, PlayPageInfo } from '@/trade/clips/material'
import { beginnersVideo, getLinkVideo } from '../settings'

const tutorial = (pageTitle: string, url: string): { info: PlayPageInfo, media: PlayMediaItem[] } =>
  ({ info: { pageTitle, goodsId: 0, materialId: 0, hideDownloadIcon: true }, media: [{ url, mediaType: 'video' }] })

/** Videos that the player can open by name, so that a page needn't pass them. */
export const playerBuiltinMedia: Record<string, ReturnType<typeof tutorial> | undefined> = {
  GuidebookForBeginners: tutorial('新手教程', beginnersVideo),
  StudyGetLink: tutorial('如何获取视频链接', getLinkVideo),
}
