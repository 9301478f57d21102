/**
 * Holds the page addresses of the writing tools, from which the page map is built and by which
 * `writingToolOf` finds a page's tool. An address must therefore belong to one tool only.
 */
const ROOT = 'subpackages/packageForToolbox/'
const twoPages = (folder: string) => ({ main: `${ROOT}${folder}/main`, detail: `${ROOT}${folder}/detail` })
/**
 * Here each page has its own folder: "live-script" with "history" gives live-script/main,
 * live-script-detail/main and live-script-history/main.
 */
const threePages = (folder: string, records: string) =>
  ({ main: `${ROOT}${folder}/main`, detail: `${ROOT}${folder}-detail/main`, records: `${ROOT}${folder}-${records}/main` })

/** The pages of each writing tool: for the input, for the result, and for earlier texts. */
export const writingRoutes = {
  xhsTitle: twoPages('xhs-hot-title'),
  xhsNote: twoPages('xhs-popular-notes'),
  novel: twoPages('novel-writing'),
  mpTitle: twoPages('official-accounts-title'),
  mpArticle: twoPages('official-accounts-article'),
  toutiao: twoPages('tou-tiao-article'),
  expand: twoPages('AI-expand-article'),
  continue: twoPages('AI-continue-write'),
  shorten: twoPages('AI-logogram'),
  rewrite: { main: `${ROOT}aiwrite-up/main`, detail: `${ROOT}aiwrite-edit/main`, records: `${ROOT}aiwrite-history/main` },
  catchingTitle: threePages('catching-title', 'log'),
  liveScript: threePages('live-script', 'history'),
  goodsText: threePages('goods-text', 'history'),
  storyboard: { ...twoPages('video-storyboard-script'), records: `${ROOT}video-storyboard-script/history` },
} satisfies Record<string, WritingRoutes>

export interface WritingRoutes { main: string, detail: string, records?: string }
/**
 * `writingTools` is a record over these names, so a new entry above also needs a tool there.
 */
export type WritingToolName = keyof typeof writingRoutes
