/*
 * Holds facts about the device and the app in memory. Of these only the install id also goes to
 * storage, so it outlives a restart.
 */
import { defineStore } from 'pinia'
import { storage } from '@/phone/storage'

const installIdKey = 'appInstallId'

/** Identifies this installation to the back end. */
export const useAppInfoStore = defineStore('app-info', {
  state: () => ({ osName: '', osVersion: '', deviceId: '', appId: '', appVersion: '', appInstallId: '' }),
  actions: {
    installId(): string {
      // Storage is read only while the state has no id. Without a stored one this returns '' and
      // looks again at the next call.
      this.appInstallId ||= storage.get<string>(installIdKey) ?? ''
      return this.appInstallId
    },
    setAppInfo(patch: Partial<{ osName: string, osVersion: string, deviceId: string, appId: string, appVersion: string }>) {
      this.$patch(patch)
    },
    setAppInstallId(id: string) {
      storage.set(installIdKey, id)
      this.appInstallId = id
    },
  },
})
