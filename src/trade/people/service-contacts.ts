import type { KefuCard } from './service'
import { defineStore } from 'pinia'
import { listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { getCustomerService } from './service'

const frequency = record({ id: Number, title: text, explain: text, description: listOf(text) })
/** An option for how often the user is notified of sales. */
export interface PushFrequencyOption { id: number, name: string, title?: string, explain?: string, description?: string[] }

const DEFAULT_KEFU = 207

/** The customer-service contact, and how often the user is notified of sales. */
export const useServiceContactsStore = defineStore('login', {
  state: () => ({
    frequency: [1, 2, 3, 4, 5, 6].map((id): PushFrequencyOption => ({ id, name: `${id}小时/次` })),
    /** The contact for users without a personal one. */
    defaultKefu: {} as KefuCard,
  }),
  actions: {
    async getFrequency() {
      const answer = await requestV2({
        url: '/zevo/api/common/get_push_frequency_list',
        ignoreDefaultErrorToast: true,
        read: data => Object.values(data as object).map(frequency),
      })
      if (!Array.isArray(answer.data))
        throw answer
      this.frequency = answer.data.map(option => ({ ...option, name: option.title }))
      return answer
    },
    async getDefaultKefu() {
      this.defaultKefu = await getCustomerService(DEFAULT_KEFU)
      return this.defaultKefu
    },
  },
})
