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
    // Pages draw their own header below the clock.
    StatusBar: { overlaysWebView: true },
    VelquarinWechat: { appId: process.env.VITE_WECHAT_APP_ID ?? '' },
  },
}

export default config
