import { defineStore } from 'pinia'

/** How many ads of each float the user closed in this run, by the float's id. */
export const useAdvertisingStore = defineStore('advertising', {
  state: () => ({ advertistinfShowData: {} as Record<string, number> }),
  actions: {
    setAdvertistinfShowLength({ type, value }: { type: string, value: number }) {
      this.advertistinfShowData[type] = value
    },
  },
})
