import type { CapacitorConfig } from '@capacitor/cli'
import process from 'node:process'

const config: CapacitorConfig = {
  appId: process.env.APP_ID || 'app.velquarin',
  appName: 'velquarin',
  webDir: 'dist',
  plugins: {
    // `fetch` goes through the phone's own HTTP client, so the back end needs no CORS.
    CapacitorHttp: { enabled: true },
    // Stays until the app has something to show.
    SplashScreen: { launchAutoHide: false },
    // Pages lie below the clock and the phone's own buttons, and are light whatever the phone's mode.
    SystemBars: { initialViewportFitValueHint: 'cover', style: 'LIGHT' },
    CapacitorWechat: { appId: process.env.WECHAT_MOBILE_APP_ID ?? '', universalLink: process.env.WECHAT_UNIVERSAL_LINK ?? '' },
    // Web files that show nothing for so long, in ms, make room for those that came with the app, for good.
    LiveUpdate: { readyTimeout: 30_000, autoDeleteBundles: true, autoBlockRolledBackBundles: true },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
  },
}

export default config
