/*
 * Holds what one page leaves for the material player's page: a video entry, the page's parameters
 * and a media list. Setters replace the whole value, so a hideDownloadIcon left out of a later
 * call is not carried over.
 */
import { defineStore } from 'pinia'

export interface PlayPageInfo { goodsId: number, materialId: number, pageTitle: string, hideDownloadIcon?: boolean }

/** Handed over to the material player's page. */
export const useMaterialStore = defineStore('material', {
  state: () => ({
    hotVideoItemStatus: null as object | null,
    playPageInfo: { goodsId: 0, materialId: 0, pageTitle: '' } as PlayPageInfo,
    playPageMediaList: [] as object[],
  }),
  actions: {
    setHotVideoItemStatus(value: object | null) {
      this.hotVideoItemStatus = value
    },
    setPlayPageInfo(info: PlayPageInfo) {
      this.playPageInfo = info
    },
    setPlayPageMediaList(list: object[]) {
      this.playPageMediaList = list
    },
  },
})
