import { defineStore } from 'pinia'
import { LoginTokenStore } from '@/core/login/login-token'
import { emptyWithUser } from '@/core/login/user-bound'
import { getNewcomerTasks, getPointOverview, getPointSceneFinishList, getSignStatus } from './points'

const NEWCOMER_SCENE = 25
const noPoints = () => ({ point: 0, point_value: 0, exchange_rate: 0, estimate_income_point: 0 })

/** The coin centre. */
export const useIntegrationCenterStore = defineStore('IntegrationCenter', {
  state: () => ({
    pointOverviewData: noPoints(),
    /** True when the user has signed in today. */
    isSign: false,
    /** True when the newcomer scene is finished. */
    pointSceneFinishStatus: false,
    /** The remaining time for the newcomer tasks, in seconds. */
    pointTaskTime: 0,
    remindDate: '',
    isRemindNewcomerTask: false,
  }),
  actions: {
    async getPointOverviewData() {
      this.pointOverviewData = LoginTokenStore.getLoginStatus() ? await getPointOverview() : noPoints()
    },
    async getIsSign() {
      this.isSign = (await getSignStatus()).sign
    },
    async getPointSceneFinishStatus() {
      this.pointSceneFinishStatus = (await getPointSceneFinishList(NEWCOMER_SCENE)).total > 0
    },
    async getPointTaskTime() {
      this.pointTaskTime = (await getNewcomerTasks()).time
    },
    /** False at the first call of a day, true at every later one. */
    getIsRemindNewcomerTask() {
      const today = new Date().toLocaleDateString()
      this.isRemindNewcomerTask = this.remindDate === today
      this.remindDate = today
    },
    /** True when the newcomer tasks are open and the user hasn't been reminded of them today. */
    async isNewcomerGiftDue(): Promise<boolean> {
      await this.getPointSceneFinishStatus()
      await this.getPointTaskTime()
      this.getIsRemindNewcomerTask()
      return !this.pointSceneFinishStatus && this.pointTaskTime > 0 && !this.isRemindNewcomerTask
    },
  },
})

emptyWithUser(useIntegrationCenterStore)
