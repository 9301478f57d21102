import { defineStore } from 'pinia'

interface Closed { type: string, value: number }

/** How many ads of each float the user closed in this run, by the float's id. */
export const useAdvertisingStore = defineStore('advertising', {
  state: () => ({
    advertistinfShowData: {} as Record<string, number>,
    ksAdvertistinfShowData: {} as Record<string, number>,
  }),
  actions: {
    setAdvertistinfShowLength({ type, value }: Closed) {
      this.advertistinfShowData[type] = value
    },
    setKsAdvertistinfShowLength({ type, value }: Closed) {
      this.ksAdvertistinfShowData[type] = value
    },
  },
})
