/**
 * Describes the tools offered to creators and finds them by key or by route. Each entry names the
 * app that owns its page, which decides how openTool reaches it; entries form groups, and a
 * section may hold further groups behind a button. The sections are flattened once, when the
 * module loads, into a list that both look-ups search from the front. So the order of the
 * catalogue decides which of several tools on one page is found. The recent tools come from the
 * look-up by key, which drops keys that the catalogue doesn't know.
 */
export interface ToolCatalogueEntry {
  /** The back end's name for the tool. */
  key: string
  title: string
  /** The address in its owner's app; may have a query. */
  url: string
  /** This app, or one of the maker's two other mini-programs. */
  owner: 'app' | 'text' | 'watermark'
  /** The tool is a tab page of its owner. */
  isTabbar?: boolean
  /** A short badge. */
  floatHintRed?: string
  /** The tool's key for sharing. */
  shareToolKey?: string
}

export interface ToolGroup {
  title: string
  child: ToolCatalogueEntry[]
}

export interface ToolCatalogueSection extends ToolGroup {
  /**
   * Works together with `moreChild`: hasMoreTools compares this limit with the number of groups
   * there. Without it a section counts as having no more tools.
   */
  showLimit?: number
  /** The text of the button at the end of the section that opens all groups. */
  bottomEntryText?: string
  /**
   * May repeat tools of `child`; the repeated ones are shared constants, so that both places hold
   * the same object.
   */
  moreChild?: ToolGroup[]
}

const TOOLBOX = '/subpackages/packageForToolbox/'
/**
 * The folder doesn't tell the owner: both this app and the watermark mini-program have pages under
 * this path, so `owner` must be given for each tool.
 */
const WORKBOX = '/subpackages/packageForWorkBox/'

/**
 * Limits what the last argument of `tool` may set, so that it can't overwrite a key, an address or
 * an owner.
 */
type Extra = Pick<ToolCatalogueEntry, 'isTabbar' | 'floatHintRed'>
const tab: Extra = { isTabbar: true }

/**
 * A tool without a share key but with extras needs an explicit undefined in between, as 收益分析 has.
 * Without a share key the tool's page offers no sharing. An omitted `extra` spreads to nothing.
 */
const tool = (title: string, key: string, owner: ToolCatalogueEntry['owner'], url: string, shareToolKey?: string, extra?: Extra): ToolCatalogueEntry =>
  ({ title, key, url, owner, shareToolKey, ...extra })

/**
 * This tool and the next two stand both in the short list of 文案工具 and in its further groups. One
 * constant for each keeps the two places alike when a title or an address changes.
 */
const rewrite = tool('文案仿写', 'wen_an_fang_xie', 'app', `${TOOLBOX}aiwrite-up/main`, 'copywriting_rewrite')
const checkWords = tool('审词大师', 'shen_ci_da_shi', 'app', `${TOOLBOX}words-check/main`, 'copywriting_compliance_check')
const popularNotes = tool('热门笔记', 're_men_bi_ji', 'app', `${TOOLBOX}xhs-popular-notes/main`, 'xiaohongshu_popular_note_generator', { floatHintRed: '小红书' })

/** All tools for creators, as the tools tab and the toolbox show them. */
export const toolCatalogue: readonly ToolCatalogueSection[] = [
  {
    title: '图文工具',
    child: [
      tool('图文封面', 'tu_wen_feng_mian', 'app', `${TOOLBOX}tuwen-cover/index`, 'image_text_share'),
      tool('小说图文', 'xiao_shuo_tu_wen', 'app', `${TOOLBOX}tuwen-novel/index`, 'novel_image_text_generator'),
      tool('图片去水印', 'tu_pian_qu_shui_yin', 'watermark', `${WORKBOX}watermark-pictures/main`, 'image_watermark_removal'),
      tool('模拟对话', 'mo_ni_dui_hua', 'watermark', `${WORKBOX}simulation-chat/index`),
    ],
  },
  {
    title: '文案工具',
    showLimit: 4,
    bottomEntryText: '全部文案工具',
    child: [
      tool('文案提取', 'wen_an_ti_qu', 'text', '/pages/extract-text/index', 'copywriting_extraction', tab),
      rewrite,
      checkWords,
      popularNotes,
    ],
    moreChild: [
      { title: '文案工具', child: [rewrite, checkWords] },
      {
        title: '文案提取',
        child: [
          tool('链接提取', 'lian_jie_ti_qu', 'text', '/pages/extract-text/index', 'link_copywriting_extraction', tab),
          tool('视频转文字', 'shi_pin_zhuan_wen_zi', 'text', '/pages/extract-text/index?tab=1', 'video_to_text', tab),
          tool('音频转文字', 'yin_pin_zhuan_wen_zi', 'text', '/pages/extract-text/index?tab=2', 'audio_to_text', tab),
        ],
      },
      {
        title: '电商营销',
        child: [
          tool('吸睛标题', 'xi_jing_biao_ti', 'app', `${TOOLBOX}catching-title/main`, 'eye_catching_title_generator'),
          tool('直播话术生成', 'zhi_bo_hua_shu_sheng_cheng', 'app', `${TOOLBOX}live-script/main`, 'live_stream_script_generator'),
          tool('带货文案生成', 'dai_huo_wen_an_sheng_cheng', 'app', `${TOOLBOX}goods-text/main`, 'product_marketing_copy_generator'),
          tool('视频分镜脚本', 'shi_pin_fen_jing_jiao_ben', 'app', `${TOOLBOX}video-storyboard-script/main`, 'video_storyboard_script_generator'),
        ],
      },
      {
        title: '小红书类',
        child: [
          tool('爆款标题', 'bao_kuan_biao_ti', 'app', `${TOOLBOX}xhs-hot-title/main`, 'xiaohongshu_viral_title_generator'),
          popularNotes,
        ],
      },
      {
        title: '自媒体',
        child: [
          tool('小说创作', 'xiao_shuo_chuang_zuo', 'app', `${TOOLBOX}novel-writing/main`, 'novel_generator'),
          tool('公众号标题', 'gong_zhong_hao_biao_ti', 'app', `${TOOLBOX}official-accounts-title/main`, 'wechat_official_account_title_generator'),
          tool('公众号文章', 'gong_zhong_hao_wen_zhang', 'app', `${TOOLBOX}official-accounts-article/main`, 'wechat_official_account_article_generator'),
          tool('头条号文章', 'tou_tiao_hao_wen_zhang', 'app', `${TOOLBOX}tou-tiao-article/main`, 'toutiao_article_generator'),
        ],
      },
      {
        title: '文案润色',
        child: [
          tool('AI扩写', 'ai_kuo_xie', 'app', `${TOOLBOX}AI-expand-article/main`, 'ai_text_expansion'),
          tool('AI续写', 'ai_xu_xie', 'app', `${TOOLBOX}AI-continue-write/main`, 'ai_text_continuation'),
          tool('AI简写', 'ai_jian_xie', 'app', `${TOOLBOX}AI-logogram/main`, 'ai_text_simplification'),
        ],
      },
    ],
  },
  {
    title: '音视频工具',
    child: [
      tool('转实况', 'shi_pin_zhuan_shi_kuang', 'app', `${TOOLBOX}video-to-live/main`, 'video_to_live_photo'),
      tool('去水印', 'qu_shui_yin', 'watermark', '/pages/clear-watermark/index', 'video_watermark_removal', { isTabbar: true, floatHintRed: '免费' }),
      tool('视频提取', 'shi_pin_ti_qu', 'watermark', '/pages/clear-watermark/index', 'video_content_extraction', tab),
      tool('视频检测', 'shi_pin_jian_ce', 'watermark', `${WORKBOX}video-detection/main`, 'video_compliance_check'),
      tool('提词器', 'ti_ci_qi', 'app', `${TOOLBOX}autocue/main`, 'teleprompter'),
      tool('音频提取', 'yin_pin_ti_qu', 'watermark', `${WORKBOX}audio-extract/index`, 'audio_extraction'),
      tool('一键爆款', 'yi_jian_bao_kuan', 'watermark', `${WORKBOX}one-key-hot-product/main`, 'one_click_viral_content_generator'),
      tool('带货诊断', 'dai_huo_zhen_duan', 'app', `${TOOLBOX}video-diagnosis/main`, 'commerce_video_diagnosis'),
    ],
  },
  {
    title: '比佣工具',
    child: [
      tool('查高佣', 'cha_gao_yong', 'app', `${WORKBOX}search-commission/main`),
      tool('橱窗升级', 'chu_chuang_sheng_ji', 'app', `${WORKBOX}shopwindow-increase/main`),
      tool('高佣检测', 'gao_yong_jian_ce', 'app', `${WORKBOX}high-commission/main`),
    ],
  },
  {
    title: '经营工具',
    child: [
      tool('ROI计算器', 'roi_ji_suan_qi', 'app', `${TOOLBOX}roi-compute/main`),
      tool('收益分析', 'shou_yi_fen_xi', 'app', '/pages/index/main', undefined, tab),
      tool('爆单提醒', 'bao_dan_ti_xing', 'app', '/subpackages/packageFormine/notice-manager/main'),
      tool('查权重', 'cha_quan_zhong', 'app', `${TOOLBOX}douyin-weight-check/main`, 'account_weight_check'),
    ],
  },
  {
    title: '其他',
    child: [
      tool('找达人', 'zhao_da_ren', 'app', '/subpackages/packageForfunct/home-page/main'),
      tool('团队管理', 'tuan_dui_guan_li', 'app', `${WORKBOX}team-manage-page/auth`),
    ],
  },
]

/**
 * Direct children of all sections come before the tools of the further groups, and the look-ups
 * take the first match. So the page pages/extract-text/index is found as 文案提取, a direct child, and
 * not as 链接提取, which has the same address in a further group. Moving entries can change what a
 * route stands for.
 */
const allTools = [...toolCatalogue.flatMap(({ child }) => child), ...toolCatalogue.flatMap(({ moreChild = [] }) => moreChild.flatMap(({ child }) => child))]

/**
 * Gives undefined for an unknown key. Keys must differ between different tools, since a second
 * entry with the same key would be hidden by the first.
 */
export const findToolByKey = (key: string) => allTools.find(tool => tool.key === key)

/** The address without its query and leading slash. */
export const toolPagePath = (address: string): string => address.split('?')[0]!.replace(/^\//, '')
/**
 * Both sides lose their query and leading slash, so `pages/extract-text/index?tab=2` also finds
 * 文案提取 and not 音频转文字, whose address has that query. Where the exact tool matters, look it up by
 * key.
 */
export const findToolByRoute = (route: string) => allTools.find(({ url }) => toolPagePath(url) === toolPagePath(route))

const RECENT = 5
/**
 * As many keys as RECENT, and each is in the catalogue, so the list of recent tools is full even
 * for a user without any. A key removed from the catalogue must be replaced here, or that list
 * becomes shorter.
 */
const usualTools = ['qu_shui_yin', 'wen_an_ti_qu', 'gao_yong_jian_ce', 'shi_pin_ti_qu', 'lian_jie_ti_qu']

/** The recently used tools, filled up with popular ones. */
export function buildRecentTools(names: readonly string[] = []): ToolCatalogueEntry[] {
  // The user's own tools come first, and the set keeps the first place of a repeated one. It can
  // compare by identity because the look-up returns the same object for the same key. `map` also
  // passes an index, so findToolByKey mustn't get a second parameter that would take it.
  const known = new Set([...names, ...usualTools].map(findToolByKey))
  // Unknown keys have left one undefined in the set, which must go before the cut, or it would
  // take up a place. After ai_kuo_xie, unheard_of, ai_kuo_xie and qu_shui_yin, six tools remain,
  // and the cut drops the last, 链接提取.
  return [...known].filter(tool => !!tool).slice(0, RECENT)
}

/**
 * Counts groups, not tools: 文案工具 has a limit of 4 and 6 further groups, so the answer is true. The
 * other sections set no limit, and the default of 0 makes it false.
 */
export const hasMoreTools = ({ showLimit = 0, moreChild = [] }: ToolCatalogueSection): boolean =>
  showLimit > 0 && showLimit < moreChild.length
