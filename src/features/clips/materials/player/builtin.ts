import type { PlayMediaItem, PlayPageInfo } from '@/trade/clips/material'
import { beginnersVideo, getLinkVideo } from '../settings'

const tutorial = (pageTitle: string, url: string): { info: PlayPageInfo, media: PlayMediaItem[] } =>
  ({ info: { pageTitle, goodsId: 0, materialId: 0, hideDownloadIcon: true }, media: [{ url, mediaType: 'video' }] })

/** What the player shows by name, without anything handed over. */
export const playerBuiltinMedia: Record<string, ReturnType<typeof tutorial> | undefined> = {
  GuidebookForBeginners: tutorial('新手教程', beginnersVideo),
  StudyGetLink: tutorial('如何获取视频链接', getLinkVideo),
}
