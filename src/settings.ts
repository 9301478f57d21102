/** Build settings. What each means, and how to set it, stands in `.env.example`. */
const env: Record<string, string | undefined> = import.meta.env ?? {}
const origin = globalThis.location?.origin ?? ''
export const setting = (name: string, fallback = '') => env[`VITE_${name}`] || fallback

/** In development without a back end of one's own, the local one counts what it gets. */
const isSandbox = env.DEV && !env.VITE_API_V3_BASE
/** The back end's id of an event. Undefined: it has none, and isn't told. */
export const eventId = (name: string, inSandbox: string) => setting(name) || (isSandbox ? inSandbox : undefined)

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
export const loginSuccessEventId = eventId('LOGIN_SUCCESS_EVENT_ID', '6f1c0b7a5e2d49c8a3b4d5e6f7081920')
export const adClickEventId = eventId('AD_CLICK_EVENT_ID', '3c8e5b7a1f2d46908a7b6c5d4e3f2a1b')
/** Of the ads on the tab "我的". */
export const mineAdClickEventId = eventId('MINE_AD_CLICK_EVENT_ID', '7d6c5b4a3f2e41d09c8b7a6f5e4d3c2b')
export const battleReportEventId = eventId('BATTLE_REPORT_EVENT_ID', '9e2b4c6d8f0a41c3b5d7e9f1a3c5b7d9')
/** Of the card that offers to clean up a showcase on the orders tab. */
export const cleanupFloatEventIds: Record<string, string | undefined> = {
  exposure: eventId('CLEANUP_FLOAT_SHOWN_EVENT_ID', 'c527e90a46b85343372915dab6c8e762'),
  click: eventId('CLEANUP_FLOAT_USED_EVENT_ID', 'd638fa1b57c96454483a26ebc7d9f873'),
  close: eventId('CLEANUP_FLOAT_CLOSED_EVENT_ID', 'e7490b2c68da7565594b37fcd8ea0984'),
}
/** The way from the tab "我的" to the revenue. */
export const revenueEventId = eventId('REVENUE_EVENT_ID', 'c527e90a46b75343372915dab6c8e762')
/** Of the learning centre. */
export const learningEventIds = {
  home: eventId('LEARNING_HOME_EVENT_ID', '8c1d5e2f7a3b49600d4e8f1a2b6c7d35'),
  course: eventId('COURSE_VIEW_EVENT_ID', '9d2e6f3a8b4c50711e5f9a2b3c7d8e46'),
  section: eventId('SECTION_VIEW_EVENT_ID', 'ae3f7a4b9c5d61822f60ab3c4d8e9f57'),
}
export const tabEventIds: Record<string, string | undefined> = {
  '/pages/monetization/main': eventId('DISCOVERY_TAB_EVENT_ID', '0b9d3f6c2a7e41d58c6f1e2d3c4b5a69'),
  '/pages/tools/main': eventId('TOOLS_TAB_EVENT_ID', '5a4b3c2d1e0f49687a8b9c0d1e2f3a4b'),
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
