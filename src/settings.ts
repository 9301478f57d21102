/** Build settings. What each means, and how to set it, stands in `.env.example`. */
const env: Record<string, string | undefined> = import.meta.env ?? {}
const origin = globalThis.location?.origin ?? ''
export const setting = (name: string, fallback = '') => env[`VITE_${name}`] || fallback

/** In development without a back end of one's own, the local one answers. It counts events by their names here. */
export const isSandbox = env.DEV && !env.VITE_API_V3_BASE
/** The back end's id of an event. Undefined: it has none, and isn't told. */
export const eventId = (name: string) => setting(name) || (isSandbox ? name : undefined)

export const buildEnv = setting('BUILD_ENV', 'prod')
export const buildId = setting('BUILD_ID', 'dev')

// Without a setting, the back end is where the app came from.
export const apiV2Base = setting('API_V2_BASE', origin)
export const apiV3Base = setting('API_V3_BASE', origin)
export const legacyApiBase = setting('LEGACY_API_BASE', origin)
export const merchantApiBase = setting('MERCHANT_API_BASE', origin)
export const posterViewBaseUrl = setting('POSTER_VIEW_BASE_URL', `${origin}/poster`)
/** Renders web pages as pictures. */
export const screenshotBase = setting('SCREENSHOT_BASE', apiV3Base)
export const imageBaseUrl = setting('IMAGE_BASE_URL', `${origin}/images`)
/** On the cards that invite others. */
export const shareImage = setting('SHARE_IMAGE', `${imageBaseUrl}/share/default.png`)
/** The folder of the four files of MiSans; without it the phone's own font serves. */
export const fontBaseUrl = setting('FONT_BASE_URL')
export const h5PageBaseUrl = setting('H5_PAGE_BASE_URL', origin)
/** The product for desktop browsers. */
export const webEditionUrl = setting('WEB_EDITION_URL', h5PageBaseUrl)

export const appClientKey = setting('APP_CLIENT_KEY', 'app-velquarin')

export const miniProgramVersion = 'release'
export const wechatAppId = setting('WECHAT_APP_ID')
export const wechatGhId = setting('WECHAT_GH_ID', 'gh-velquarin')
/** The maker's two other mini-programs: one gets texts out of videos, one watermarks off them. */
export const textAppId = setting('TEXT_APP_ID', 'wx-text-tools')
export const watermarkAppId = setting('WATERMARK_APP_ID', 'wx-watermark-tools')
/** Their account ids ("gh_…"), and that of the maker's tools for articles. */
export const textGhId = setting('TEXT_GH_ID', 'gh-text-tools')
export const watermarkGhId = setting('WATERMARK_GH_ID', 'gh-watermark-tools')
export const articleGhId = setting('ARTICLE_GH_ID', 'gh-article-tools')
/** The operator's mini-program in which WeChat Channels accounts allow the use of their product windows. */
export const showcaseAuthGhId = setting('SHOWCASE_AUTH_GH_ID', wechatGhId)
export const showcaseAuthName = setting('SHOWCASE_AUTH_NAME', 'velquarin')
/** By this route, which no page here has, links of the back end mean the showcases on Douyin. */
export const showcaseTabPath = setting('SHOWCASE_TAB_PATH')
export const appIdAndroid = setting('APP_ID_ANDROID', 'velquarinandroid')
export const appIdIos = setting('APP_ID_IOS', 'velquariniosapp1')
/** Shared with the upload service, 22 characters. */
export const uploadKey = setting('UPLOAD_KEY')
export const sliceComposeRewardAdUnit = setting('SLICE_COMPOSE_REWARD_AD_UNIT')

/** Where newer versions are announced; without it the app never asks. */
export const updateUrl = setting('UPDATE_URL')

/** Domains whose pages are told which client opened them; each with a leading dot. */
export const ownCookieDomains = setting('OWN_COOKIE_DOMAINS', '.velquarin.example,.velquarin-maker.example').split(',')
/** The back end's ids of events that the app reports to it. */
export const loginSuccessEventId = eventId('LOGIN_SUCCESS_EVENT_ID')
export const adClickEventId = eventId('AD_CLICK_EVENT_ID')
/** Of the ads on the tab "我的". */
export const mineAdClickEventId = eventId('MINE_AD_CLICK_EVENT_ID')
export const battleReportEventId = eventId('BATTLE_REPORT_EVENT_ID')
/** Of the card that offers to clean up a showcase on the orders tab. */
export const cleanupFloatEventIds: Record<string, string | undefined> = {
  exposure: eventId('CLEANUP_FLOAT_SHOWN_EVENT_ID'),
  click: eventId('CLEANUP_FLOAT_USED_EVENT_ID'),
  close: eventId('CLEANUP_FLOAT_CLOSED_EVENT_ID'),
}
/** The way from the tab "我的" to the revenue. */
export const revenueEventId = eventId('REVENUE_EVENT_ID')
/** Of the learning centre. */
export const learningEventIds = {
  home: eventId('LEARNING_HOME_EVENT_ID'),
  course: eventId('COURSE_VIEW_EVENT_ID'),
  section: eventId('SECTION_VIEW_EVENT_ID'),
}
export const tabEventIds: Record<string, string | undefined> = {
  '/pages/monetization/main': eventId('DISCOVERY_TAB_EVENT_ID'),
  '/pages/tools/main': eventId('TOOLS_TAB_EVENT_ID'),
}

const tab = (text: string, pagePath: string, picture: string, more = {}) => ({
  text,
  pagePath,
  iconPath: `static/tab/${picture}.svg`,
  selectedIconPath: `static/tab/${picture}-on.svg`,
  ...more,
})

/** The bottom bar, as JSON text. */
export const customTabBarConfig = setting('CUSTOM_TAB_BAR_CONFIG', JSON.stringify({
  color: '#7A7E83',
  selectedColor: '#2361ff',
  list: [
    tab('带货', '/pages/inspection/main', 'goods'),
    tab('发现', '/pages/monetization/main', 'discover', { isChecking: true }),
    tab('订单', '/pages/index/main', 'orders'),
    tab('工具', '/pages/tools/main', 'tools'),
    tab('我的', '/pages/mine/main', 'mine'),
  ],
}))
