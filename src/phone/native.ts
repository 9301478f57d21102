import type { PluginListenerHandle } from '@capacitor/core'

declare global {
  interface Window {
    /** Put there by the native app before any script runs; missing in browsers. */
    Capacitor?: {
      isNativePlatform: () => boolean
      getPlatform: () => string
      PluginHeaders?: { name: string }[]
    }
  }
}

const shell = globalThis.window?.Capacitor

/** True in the installed app, false in a browser. */
export const isNative = shell?.isNativePlatform() ?? false

export const isNativeIos = isNative && shell?.getPlatform() === 'ios'

/** Whether this phone can do what needs the plugin; browsers have a stand-in for each. */
export const hasPlugin = (name: string): boolean => !isNative || !!shell?.PluginHeaders?.some(plugin => plugin.name === name)

/** Ends a listener whose plugin may still be loading. */
export const unlisten = (handle: Promise<PluginListenerHandle>) => () => void handle.then(listener => listener.remove())
