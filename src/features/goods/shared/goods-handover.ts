import { defineStore } from 'pinia'

/** A goods record on its way from a list to its detail page. */
export const useGoodsStore = defineStore('goods', {
  state: () => ({ goodsInfo: null as object | null }),
  actions: {
    setGoodsInfo(goods: object | null) {
      this.goodsInfo = goods
    },
  },
})
