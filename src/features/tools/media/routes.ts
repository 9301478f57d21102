/**
 * Holds the routes of the media pages, most of them built on one prefix.
 */
const TOOLBOX = 'subpackages/packageForToolbox'

export const coverRoutes = { text: `${TOOLBOX}/tuwen-cover/index`, settings: `${TOOLBOX}/tuwen-cover-set/index` }
export const novelRoutes = {
  text: `${TOOLBOX}/tuwen-novel/index`,
  settings: `${TOOLBOX}/tuwen-novel-set/index`,
  preview: `${TOOLBOX}/tuwen-novel-preview/index`,
}
export const VIDEO_TO_LIVE = `${TOOLBOX}/video-to-live/main`
export const ILLUSTRATIONS = 'subpackages/packageForNovelIllustrations/index'
/**
 * Unlike the routes above, this one starts with a slash; `toolCard` adds the slash to a route
 * itself.
 */
export const TOOLBOX_PAGE = '/subpackages/packageForWorkBox/toolbox/main'
