import type { CapacitorConfig } from '@capacitor/cli'
import process from 'node:process'
import { dependencies } from './package.json'

const config: CapacitorConfig = {
  appId: process.env.APP_ID || 'app.velquarin',
  appName: 'velquarin',
  webDir: 'dist',
  // Web views on iPhones bring what is typed above the keyboard by themselves.
  ios: { includePlugins: Object.keys(dependencies).filter(name => name !== '@capacitor/keyboard') },
  plugins: {
    // `fetch` goes through the phone's own HTTP client, so the back end needs no CORS.
    CapacitorHttp: { enabled: true },
    // Stays until the app has something to show.
    SplashScreen: { launchAutoHide: false },
    // Pages draw their own header below the clock.
    StatusBar: { overlaysWebView: true },
    // For such pages, Android makes no room for the keyboard by itself.
    Keyboard: { resizeOnFullScreen: true },
    CapacitorWechat: { appId: process.env.WECHAT_MOBILE_APP_ID ?? '', universalLink: process.env.WECHAT_UNIVERSAL_LINK ?? '' },
    // Web files that show nothing for so long, in ms, make room for those that came with the app, for good.
    LiveUpdate: { readyTimeout: 30_000, autoDeleteBundles: true, autoBlockRolledBackBundles: true },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
  },
}

export default config
