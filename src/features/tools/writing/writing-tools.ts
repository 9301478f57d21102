import type { ToolInputType, ToolType } from '../shared/tool-tracking'
import type { ToolQuotaKey } from './api'
import type { WritingToolName } from './routes'
import { listOf, record, text } from '@/core/requests/answer'
import { AiResultSource } from './api'
import { writingRoutes } from './routes'

interface Field { title: string, placeholder: string }

/** One of several short texts to choose from. */
export interface WrittenItem { title: string, content: string }

/** A tool that takes a text or a product on one page and shows the written text on the next. */
export interface WritingTool {
  title: string
  tips?: string
  toolType: ToolType
  inputType?: ToolInputType
  quota: ToolQuotaKey
  source: AiResultSource
  /** The field for its subject; tools without it write about a product. */
  subject?: Field & { limit?: number }
  /** An optional field for the user's wishes. */
  wish?: Field
  /** The labels for the product and its optional selling points. */
  product?: { title: string, points: string }
  /** While it writes a first text, no tool with the same lock accepts another order. */
  lock?: string
  /** Without uses left, sharing the tool gives one more. */
  offersSharing?: boolean
  action: string
  waiting: string
  /** Shows the text unchanged; in other texts each "【" starts a paragraph. */
  isPlain?: boolean
  /** For tools that write several short texts; the others write one article. */
  itemsOf?: (written: string) => WrittenItem[]
  /** What writing again does: "replaces" the text, "resets" also the stored one, "never" isn't offered. By default it adds a text. */
  again?: 'replaces' | 'resets' | 'never'
  /** Further texts for the same order aren't counted as tasks. */
  isCountedOnce?: boolean
  /** Coins are earned for each order on its first page, or for each started text. */
  earnsCoins?: 'order' | 'text'
  /** The text about how long records are kept. */
  recordsNote?: string
  /** The title above the records, which replaces their number. */
  recordsTitle?: string
  /** The title above the written text, or above the short texts with their number. */
  resultsTitle?: string
  /** Its records show the time of the last change. */
  isDatedByChange?: boolean
  /** The verb for the tool's action; 生成 by default. */
  verb?: string
  /** Shown when no uses are left for today. */
  usedUp?: string
  /** Shown then when the user wants another text; without it the back end decides. */
  usedUpAgain?: string
  /** Shown when writing again has failed; without it the user is asked whether to retry. */
  failedAgain?: string
  /** The back end counts how often its first page opens. */
  isVisitReported?: boolean
  /** Shown while it replaces its text. */
  waitingAgain?: string
  /** The button on a record with several short texts, which opens them; a single text is copied instead. */
  moreOf?: string
  /** Listed among the most used tools. */
  isInStrip?: boolean
  /** The terms of use. */
  terms?: string
  shareTitle: string
  /** The share title of the result page, if different. */
  resultShareTitle?: string
}

const jsonItems = (written: string): WrittenItem[] => listOf(record({ title: text, content: text }))(JSON.parse(written))

/** Lines of "【style】：[title]". A title may contain emojis, such as "[赞]". */
export const styledItems = (written: string): WrittenItem[] => written.split('\n').filter(line => line.trim()).map((line) => {
  const [style = '', title = ''] = line.split('】：[')
  return { title: style.replace('【', ''), content: title.replace(/\]\s*$/, '') }
})

const TOPIC = '内容主题'
/** The lock of tools that write only one text at a time. */
const TEXTS = 'texts'
const TEXT = '原始文本'
const RECORDS = '保留最新生成的30条结果，达到30条数据可继续生成，注意只会保留最新生成的30条文案哦。'

export const writingTools: Record<WritingToolName, WritingTool> = {
  xhsTitle: {
    title: '小红书爆款标题',
    tips: '「高转化种草标题，一眼就想点，看完就想买」',
    toolType: 'xhs_title',
    quota: 'popular_title',
    source: AiResultSource.XhsHotTitle,
    lock: TEXTS,
    itemsOf: jsonItems,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成具有爆款潜力的标题' },
    action: '生成爆款标题',
    waiting: '正在输出爆款标题，请稍等...',
    shareTitle: '邀请你使用小红书爆款标题生成',
  },
  xhsNote: {
    title: '小红书热门笔记',
    tips: '「精准把握算法和用户喜好，提升笔记曝光率和吸引力」',
    toolType: 'xhs_note',
    quota: 'hot_notes',
    source: AiResultSource.XhsPopularNotes,
    lock: TEXTS,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成具有爆款潜力的笔记内容' },
    action: '生成热门笔记',
    waiting: '正在输出热门笔记，请稍等...',
    shareTitle: '邀请你使用小红书热门笔记生成',
  },
  novel: {
    title: '自媒体小说创作',
    tips: '「你的智能协作者，打开新的创意可能性」',
    toolType: 'novel_writing',
    quota: 'novel_creation',
    source: AiResultSource.NovelWriting,
    lock: TEXTS,
    subject: { title: '核心设定', placeholder: '输入你想创作小说的核心设定，如：人物对白、故事情节' },
    action: '生成小说',
    waiting: '正在输出小说内容，请稍等...',
    shareTitle: '邀请你使用自媒体小说创作工具',
  },
  mpTitle: {
    title: '公众号标题',
    tips: '「一个好的标题能帮助你在海量信息中脱颖而出」',
    toolType: 'mp_title',
    quota: 'official_account_title',
    source: AiResultSource.OfficialAccountsTitle,
    lock: TEXTS,
    itemsOf: jsonItems,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成能够提升转化效果的标题' },
    action: '生成高转化标题',
    waiting: '正在输出标题内容，请稍等...',
    shareTitle: '邀请你使用公众号标题生成工具',
  },
  mpArticle: {
    title: '公众号文章',
    tips: '「借互动设计促进传播，靠优质排版提升体验」',
    toolType: 'mp_article',
    quota: 'official_account_article',
    source: AiResultSource.OfficialAccountsArticle,
    lock: TEXTS,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成爆款文章' },
    action: '生成爆款文章',
    waiting: '正在输出文章内容，请稍等...',
    shareTitle: '邀请你使用公众号文章生成工具',
    resultShareTitle: '邀请你使用公众号文章创作工具',
  },
  toutiao: {
    title: '头条号文章',
    tips: '「数据驱动，风格适配，显著提升创作效率和内容质量」',
    toolType: 'toutiao_article',
    quota: 'toutiao_article',
    source: AiResultSource.TouTiaoArticle,
    lock: TEXTS,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成爆款文章' },
    action: '生成爆款文章',
    waiting: '正在输出文章内容，请稍等...',
    shareTitle: '邀请你使用头条号文章生成器',
  },
  expand: {
    title: 'AI扩写',
    tips: '「增加细节，丰富观点，增强情感与氛围」',
    toolType: 'text_expand',
    quota: 'ai_extension',
    source: AiResultSource.Expand,
    lock: TEXTS,
    subject: { title: TEXT, placeholder: '粘贴或输入需要扩写的原始文本' },
    wish: { title: '扩写要求', placeholder: '输入你的扩写要求，如增加细节、补充背景、扩展情节等' },
    action: '生成扩写内容',
    waiting: '正在输出扩写内容，请稍等...',
    shareTitle: '邀请你使用AI扩写文章',
  },
  continue: {
    title: 'AI续写',
    tips: '「高效生成，突破时间限制；创意拓展，激发多元视角」',
    toolType: 'text_continue',
    quota: 'ai_continuation',
    source: AiResultSource.ContinueWrite,
    lock: TEXTS,
    subject: { title: TEXT, placeholder: '粘贴或输入需要续写的原始文本' },
    wish: { title: '续写要求', placeholder: '输入你的续写要求，如扩展情节、人物发展等' },
    action: '生成续写内容',
    waiting: '正在输出续写内容，请稍等...',
    shareTitle: '邀请你使用AI续写文章',
  },
  shorten: {
    title: 'AI简写',
    tips: '「快速提炼核心信息，生成简洁凝练的简写内容」',
    toolType: 'text_shorten',
    quota: 'ai_simplification',
    source: AiResultSource.Shorten,
    lock: TEXTS,
    subject: { title: TEXT, placeholder: '粘贴或输入需要简写的原始文本' },
    wish: { title: '简写要求', placeholder: '输入你的简写要求，如保留核心信息、保持风格一致等' },
    action: '生成简写内容',
    waiting: '正在输出简写内容，请稍等...',
    shareTitle: '邀请你使用AI简写文章',
  },
  rewrite: {
    title: '文案仿写',
    isInStrip: true,
    terms: '声明：文案仿写功能为velquarin免费提供的第三方工具，仅帮助用户仿写文案进行学习，不支持任何商业性使用，请用户合法使用本工具。\n若用户行为侵害他人合法权益，应自行承担由此产生的法律责任，造成velquarin损失的，velquarin有权依法向侵权用户索赔。',
    toolType: 'text_rewrite',
    inputType: 'link',
    quota: 'ai_writing',
    source: AiResultSource.Rewrite,
    lock: 'rewrite',
    subject: { title: '请输入要仿写的原文案', placeholder: '请输入你需要仿写的文案', limit: 1000 },
    offersSharing: true,
    action: '仿写文案',
    waiting: '正在输出仿写文案，请稍等...',
    again: 'resets',
    verb: '仿写',
    isPlain: true,
    usedUp: '今日可仿写次数已用完',
    usedUpAgain: '今日可仿写次数已用完',
    waitingAgain: '重新仿写中...',
    failedAgain: '服务开小差了，可稍后重试',
    earnsCoins: 'order',
    isVisitReported: true,
    recordsNote: '保留最新仿写的30记录，达到30条数据可继续仿写，注意只会保留最新仿写的30条记录哦。',
    shareTitle: '邀请你使用带货神器',
  },
  catchingTitle: {
    title: '吸睛标题',
    isInStrip: true,
    terms: '声明：文案生成功能为velquarin免费提供的第三方工具，仅帮助用户仿写标题进行学习，不支持任何商业性使用，请用户合法使用本工具，若用户行为侵害他人合法权益，应自行承担由此产生的法律责任，造成velquarin损失的，velquarin有权依法向侵权用户索赔。',
    toolType: 'catching_title',
    inputType: 'link',
    quota: 'attractive',
    source: AiResultSource.CatchingTitle,
    lock: 'catching title',
    product: { title: '商品信息', points: '填写商品的卖点、优势、保障等信息，内容匹配更精准' },
    offersSharing: true,
    action: '生成标题',
    waiting: '正在输出吸睛标题，请稍等...',
    itemsOf: styledItems,
    again: 'resets',
    usedUp: '今日可生成次数已用完',
    waitingAgain: '重新生成中，请稍等...',
    resultsTitle: '生成结果',
    moreOf: '更多风格',
    recordsNote: RECORDS,
    shareTitle: '邀请你使用吸睛标题生成工具',
  },
  liveScript: {
    title: '直播话术生成',
    tips: '爆单直播讲品脚本，助推下单翻倍',
    toolType: 'live_script',
    inputType: 'link',
    quota: 'live_script',
    source: AiResultSource.LiveScript,
    product: { title: '直播讲解商品', points: '填写商品的卖点、优势、保障等信息' },
    offersSharing: true,
    action: '生成直播话术',
    waiting: '正在总结输出话术中',
    again: 'never',
    resultsTitle: '生成结果',
    earnsCoins: 'text',
    lock: 'live script',
    recordsNote: RECORDS,
    shareTitle: '邀请你使用带货神器',
  },
  goodsText: {
    title: '带货文案生成',
    tips: '高转化视频带货文案，帮助下单加速',
    toolType: 'goods_text',
    inputType: 'link',
    quota: 'delivery_copy',
    source: AiResultSource.GoodsText,
    product: { title: '想带货的商品', points: '填写商品的卖点、优势、保障等信息' },
    offersSharing: true,
    action: '生成带货文案',
    waiting: '正在输出带货文案中',
    itemsOf: jsonItems,
    again: 'replaces',
    waitingAgain: '正在重新生成文案中',
    resultsTitle: '生成数量',
    moreOf: '查看文案详情',
    earnsCoins: 'text',
    lock: 'goods text',
    usedUpAgain: '今日生成次数已用完，请明日再来',
    isDatedByChange: true,
    recordsNote: RECORDS,
    shareTitle: '邀请你使用带货神器',
  },
  storyboard: {
    title: '视频分镜脚本',
    tips: '「提前规划每一秒画面、台词和镜头运动的"拍摄蓝图"」',
    toolType: 'video_storyboard',
    inputType: 'link',
    quota: 'video_storyboard',
    source: AiResultSource.VideoStoryboard,
    product: { title: '讲解商品', points: '填写商品的卖点、优势、保障等信息，内容匹配更精准' },
    action: '生成视频分镜脚本',
    waiting: '正在输出分镜脚本，请稍等...',
    lock: 'storyboard',
    isCountedOnce: true,
    recordsTitle: '保留7天内最近的30条记录',
    recordsNote: '保留7天内最近的30条记录，达到30条数据可继续生成，注意只会保留最新生成的30条文案哦。',
    shareTitle: '邀请你使用视频分镜脚本生成',
  },
}

/** The tool that a page belongs to, with its pages. */
export function writingToolOf(route: string): { tool: WritingTool, routes: (typeof writingRoutes)[WritingToolName] & { records?: string } } {
  const name = (Object.keys(writingRoutes) as WritingToolName[]).find(name => Object.values(writingRoutes[name]).includes(route))
  if (!name)
    throw new Error(`no writing tool: ${route}`)
  return { tool: writingTools[name], routes: writingRoutes[name] }
}
