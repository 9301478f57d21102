import { defineStore } from 'pinia'

/** Hands a product's record from a list to the detail page. */
export const useGoodsStore = defineStore('goods', {
  state: () => ({ goodsInfo: null as object | null }),
  actions: {
    setGoodsInfo(goods: object | null) {
      this.goodsInfo = goods
    },
  },
})
