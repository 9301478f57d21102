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

/**
 * In development and in tests a browser plays the phone, see `stand-in.ts`. In the app that is built for sellers this is
 * false, and the build leaves the stand-in out: a browser does what browsers can, and the rest fails or isn't offered.
 */
export const hasStandIn = import.meta.env.DEV && !isNative

/** Whether this phone can do what needs the plugin; the stand-in has all of them. */
export const hasPlugin = (name: string): boolean => hasStandIn || !!shell?.PluginHeaders?.some(plugin => plugin.name === name)

/** Ends a listener whose plugin may still be loading. */
export const unlisten = (handle: Promise<PluginListenerHandle>) => () => void handle.then(listener => listener.remove())
