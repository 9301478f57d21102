import './polyfills'
import { createPinia } from 'pinia'
import { createApp, watchEffect } from 'vue'
import { getTracker, startTracking } from '@/core/analytics/tracker'
import { HOME_PATH } from '@/core/login/login-token'
import { SystemTools } from '@/core/pages/system-tools'
import { askAgainAtStart } from '@/core/requests/request'
import { startNewerRelease } from '@/core/updates/web-release'
import { closeSplash, leaveApp, turnScreen } from '@/phone/device'
import { onBackground, onBackKey, onForeground } from '@/phone/lifecycle'
import { isNative, isNativeIos } from '@/phone/native'
import { onShareRequest } from '@/phone/share-request'
import { getSystemInfo, onScreenChange, prepareSystem } from '@/phone/system'
import AppFrame from '@/runtime/AppFrame.vue'
import { callAll } from '@/runtime/bus'
import { showToast } from '@/runtime/feedback'
import { frontPage, pressBack, setForeground, startRuntime } from '@/runtime/navigation'
import { getShareContent } from '@/runtime/page'
import { lastTapAt, watchTaps } from '@/runtime/taps'
import { buildEnv } from '@/settings'
import { openStart } from './first-page'
import { loadFonts } from './fonts'
import { hideApp, showApp, trackLaunch, watchUser } from './foreground'
import { loadPage } from './pages'
import { withoutSecrets } from './private-query'
import { galleryRoutes, isForTests, routes } from './routes'
import { launchApp } from './start'
import { hideBrokenPictures } from '@/ui/media/broken-pictures'
import '@/ui/tokens.css'
import '@/ui/base.css'
import '@/ui/classes.css'

const lostTexts = {
  unknown: '当前版本不支持该页面，请更新后查看',
  unavailable: '页面加载失败，请检查网络后重试',
}

async function explainLost(reason: keyof typeof lostTexts, startThere: () => void) {
  const isStarting = reason === 'unavailable' && await startNewerRelease(startThere)
  if (!isStarting)
    showToast(lostTexts[reason])
}

const isTested = import.meta.env.DEV || import.meta.env.VITE_GALLERY
const releasedRoutes = buildEnv === 'prod' ? routes.filter(route => !isForTests(route)) : routes

/** iPhones zoom in on a tapped field, and Capacitor then prevents zooming out again. */
function keepSize() {
  if (getSystemInfo().platform === 'ios')
    document.querySelector<HTMLMetaElement>('meta[name=viewport]')!.content += ', maximum-scale=1'
}

async function start() {
  const options = startRuntime({
    routes: isTested ? [...routes, ...galleryRoutes] : releasedRoutes,
    load: loadPage,
    home: HOME_PATH,
    exit: leaveApp,
    hasForward: !isNative,
    skipsPages: () => getSystemInfo().platform === 'ios',
    onLost: explainLost,
    onPageChange: (page, change) => {
      getTracker().trackPage({ route: page.route, options: withoutSecrets(page.route, page.options) }, change)
      if (change === 'show')
        turnScreen(page.style.pageOrientation).catch(failure => console.debug('the screen doesn\'t turn', failure))
    },
  })
  // A part of a page can't be loaded. The timeout lets `explainLost` come first, which knows the page to start at.
  addEventListener('vite:preloadError', () => setTimeout(() => {
    // What the app loads by itself, again and again, is no reason to interrupt the user.
    if (performance.now() - lastTapAt() < 20_000)
      void startNewerRelease()
  }))
  watchTaps()
  hideBrokenPictures()
  const app = createApp(AppFrame, { home: HOME_PATH }).use(createPinia())
  // Without this, development builds rethrow the error, and the page's own error message never shows.
  app.config.errorHandler = failure => console.error(failure)
  app.mount('#app')
  await prepareSystem()
  keepSize()
  askAgainAtStart()
  // Headers stand below the status bar, whose height a web view learns only after its start.
  watchEffect(() => {
    const { top, height } = SystemTools.pageNavRectProxy
    document.documentElement.style.setProperty('--safe-top', `${top}px`)
    document.documentElement.style.setProperty('--head', `${height}px`)
  })
  onScreenChange(() => SystemTools.init())
  onShareRequest(() => {
    const page = frontPage()
    return page && getShareContent(page)
  })

  let updating = false
  callAll([
    watchUser,
    () => { updating = launchApp(options) },
    () => trackLaunch(options),
    () => showApp(options, updating),
  ])
  if (updating)
    return

  onBackKey(pressBack)
  onForeground((referrerInfo) => {
    showApp({ referrerInfo }, false)
    setForeground(true)
  })
  onBackground(() => {
    setForeground(false)
    hideApp()
  })
  await openStart(options)
  void closeSplash()
  // Android's permission dialog doesn't say what the permission is for.
  if (isNative && !isNativeIos) {
    import('@/ui/dialogs/PermissionNotice.vue').then(({ default: notice }) =>
      createApp(notice).mount(document.querySelector('#app-overlays')!.appendChild(document.createElement('div')))).catch(() => {})
  }
  // Not needed for the first page, whose own requests come first.
  await new Promise(resolve => setTimeout(resolve, 1000))
  import('./feature-pages').catch(() => {})
  import('@/phone/album').then(({ removeLeftovers }) => removeLeftovers()).catch(() => {})
  import('@/phone/keep-alive').then(({ endLeftover }) => endLeftover()).catch(() => {})
  void startTracking()
  loadFonts()
}

void start()
