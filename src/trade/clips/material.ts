import { defineStore } from 'pinia'

export interface PlayPageInfo { /** Its `activity_goods_id`. */ goodsId: string | number, materialId: number, pageTitle: string, hideDownloadIcon?: boolean }

export interface PlayMediaItem {
  id?: number
  url: string
  /** A smaller version that is shown instead of the file itself. */
  condensedUrl?: string
  /** The picture that is shown before a video plays. */
  previewUrl?: string
  mediaType: 'video' | 'img'
}

/** What the user has made from a hot video since its list was loaded. */
export interface HotVideoStatus { awemeId: string, is_extract?: 1, is_imitate?: 1 }

/** Data that pages about materials pass to each other. */
export const useMaterialStore = defineStore('material', {
  state: () => ({
    hotVideoItemStatus: null as HotVideoStatus | null,
    playPageInfo: { goodsId: 0, materialId: 0, pageTitle: '' } as PlayPageInfo,
    playPageMediaList: [] as PlayMediaItem[],
  }),
  actions: {
    setHotVideoItemStatus(value: HotVideoStatus | null) {
      this.hotVideoItemStatus = value
    },
    setPlayPageInfo(info: PlayPageInfo) {
      this.playPageInfo = info
    },
    setPlayPageMediaList(list: PlayMediaItem[]) {
      this.playPageMediaList = list
    },
  },
})
