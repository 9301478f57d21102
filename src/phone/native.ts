import type { PluginListenerHandle } from '@capacitor/core'

declare global {
  interface Window {
    /** Defined by the native app before any script runs; undefined in browsers. */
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

/**
 * In development and in tests, a browser simulates the phone, see `stand-in.ts`. In the built app this is false, and the
 * build contains no simulation: in a browser, functions that need a phone fail or aren't offered.
 */
export const hasStandIn = import.meta.env.DEV && !isNative

/** Whether this phone has the plugin; the simulated phone has all of them. */
export const hasPlugin = (name: string): boolean => hasStandIn || !!shell?.PluginHeaders?.some(plugin => plugin.name === name)

/** Removes a listener even if its plugin is still loading. */
export const unlisten = (handle: Promise<PluginListenerHandle>) => () => void handle.then(listener => listener.remove())
