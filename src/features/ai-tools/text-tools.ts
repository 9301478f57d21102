/*
 * Describes the text tools as data, so that one form page and one result page can serve them all.
 * A page passes its route to textToolOf, gets the tool's record, and takes its texts, keys and
 * options from there; textToolRoute goes the other way, from a record to a route. The folder ties
 * the two together and has to be the same in the page map of this feature.
 */
import type { ToolQuotaKey } from './api'
import type { ToolType } from '@/core/tools/tool-tracking'
import { AiResultSource } from './api'

/** A tool that writes a text from a text, on one page, and shows it on the next. */
export interface TextTool {
  /** Of its two pages. */
  folder: string
  title: string
  tips: string
  /**
   * Names the tool in the tracking. It can't be derived from the folder, nor can the quota:
   * AI-expand-article is text_expand here and ai_extension there.
   */
  toolType: ToolType
  quota: ToolQuotaKey
  /**
   * Sent with each request, and the only thing in it that tells the back end which tool is asking.
   */
  source: AiResultSource
  /** It writes titles to choose from; the others one article. */
  writesTitles?: boolean
  /**
   * The title also labels the input, by which the tests find it.
   */
  subject: { title: string, placeholder: string }
  /** What the user may ask of the result. */
  wish?: { title: string, placeholder: string }
  action: string
  waiting: string
  shareTitle: string
  /** Of the result, where it differs. */
  resultShareTitle?: string
}

/**
 * Shared by five tools; the three that rework a given text use the next one, and the novel tool
 * has its own.
 */
const TOPIC = '内容主题'
const TEXT = '原始文本'

/**
 * Folders have to be unique, since textToolOf takes the first match, and they are compared with
 * their case. Only the last three tools have a wish; for a tool without one, an empty wish keeps
 * content_ext out of the request.
 */
export const textTools: readonly TextTool[] = [
  {
    folder: 'xhs-hot-title',
    title: '小红书爆款标题',
    tips: '「高转化种草标题，一眼就想点，看完就想买」',
    toolType: 'xhs_title',
    quota: 'popular_title',
    source: AiResultSource.XhsHotTitle,
    writesTitles: true,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成具有爆款潜力的标题' },
    action: '生成爆款标题',
    waiting: '正在输出爆款标题，请稍等...',
    shareTitle: '邀请你使用小红书爆款标题生成',
  },
  {
    folder: 'xhs-popular-notes',
    title: '小红书热门笔记',
    tips: '「精准把握算法和用户喜好，提升笔记曝光率和吸引力」',
    toolType: 'xhs_note',
    quota: 'hot_notes',
    source: AiResultSource.XhsPopularNotes,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成具有爆款潜力的笔记内容' },
    action: '生成热门笔记',
    waiting: '正在输出热门笔记，请稍等...',
    shareTitle: '邀请你使用小红书热门笔记生成',
  },
  {
    folder: 'novel-writing',
    title: '自媒体小说创作',
    tips: '「你的智能协作者，打开新的创意可能性」',
    toolType: 'novel_writing',
    quota: 'novel_creation',
    source: AiResultSource.NovelWriting,
    subject: { title: '核心设定', placeholder: '输入你想创作小说的核心设定，如：人物对白、故事情节' },
    action: '生成小说',
    waiting: '正在输出小说内容，请稍等...',
    shareTitle: '邀请你使用自媒体小说创作工具',
  },
  {
    folder: 'official-accounts-title',
    title: '公众号标题',
    tips: '「一个好的标题能帮助你在海量信息中脱颖而出」',
    toolType: 'mp_title',
    quota: 'official_account_title',
    source: AiResultSource.OfficialAccountsTitle,
    writesTitles: true,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成能够提升转化效果的标题' },
    action: '生成高转化标题',
    waiting: '正在输出标题内容，请稍等...',
    shareTitle: '邀请你使用公众号标题生成工具',
  },
  {
    folder: 'official-accounts-article',
    title: '公众号文章',
    tips: '「借互动设计促进传播，靠优质排版提升体验」',
    toolType: 'mp_article',
    quota: 'official_account_article',
    source: AiResultSource.OfficialAccountsArticle,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成爆款文章' },
    action: '生成爆款文章',
    waiting: '正在输出文章内容，请稍等...',
    shareTitle: '邀请你使用公众号文章生成工具',
    resultShareTitle: '邀请你使用公众号文章创作工具',
  },
  {
    folder: 'tou-tiao-article',
    title: '头条号文章',
    tips: '「数据驱动，风格适配，显著提升创作效率和内容质量」',
    toolType: 'toutiao_article',
    quota: 'toutiao_article',
    source: AiResultSource.TouTiaoArticle,
    subject: { title: TOPIC, placeholder: '输入你想发布的内容主题，系统将智能生成爆款文章' },
    action: '生成爆款文章',
    waiting: '正在输出文章内容，请稍等...',
    shareTitle: '邀请你使用头条号文章生成器',
  },
  {
    folder: 'AI-expand-article',
    title: 'AI扩写',
    tips: '「增加细节，丰富观点，增强情感与氛围」',
    toolType: 'text_expand',
    quota: 'ai_extension',
    source: AiResultSource.Expand,
    subject: { title: TEXT, placeholder: '粘贴或输入需要扩写的原始文本' },
    wish: { title: '扩写要求', placeholder: '输入你的扩写要求，如增加细节、补充背景、扩展情节等' },
    action: '生成扩写内容',
    waiting: '正在输出扩写内容，请稍等...',
    shareTitle: '邀请你使用AI扩写文章',
  },
  {
    folder: 'AI-continue-write',
    title: 'AI续写',
    tips: '「高效生成，突破时间限制；创意拓展，激发多元视角」',
    toolType: 'text_continue',
    quota: 'ai_continuation',
    source: AiResultSource.ContinueWrite,
    subject: { title: TEXT, placeholder: '粘贴或输入需要续写的原始文本' },
    wish: { title: '续写要求', placeholder: '输入你的续写要求，如扩展情节、人物发展等' },
    action: '生成续写内容',
    waiting: '正在输出续写内容，请稍等...',
    shareTitle: '邀请你使用AI续写文章',
  },
  {
    folder: 'AI-logogram',
    title: 'AI简写',
    tips: '「快速提炼核心信息，生成简洁凝练的简写内容」',
    toolType: 'text_shorten',
    quota: 'ai_simplification',
    source: AiResultSource.Shorten,
    subject: { title: TEXT, placeholder: '粘贴或输入需要简写的原始文本' },
    wish: { title: '简写要求', placeholder: '输入你的简写要求，如保留核心信息、保持风格一致等' },
    action: '生成简写内容',
    waiting: '正在输出简写内容，请稍等...',
    shareTitle: '邀请你使用AI简写文章',
  },
]

/**
 * Without a slash in front, like the keys of the page map.
 */
const ROOT = 'subpackages/packageForToolbox/'
/**
 * For the tool AI-logogram and the page detail this gives
 * subpackages/packageForToolbox/AI-logogram/detail.
 */
export const textToolRoute = ({ folder }: TextTool, page: 'main' | 'detail' = 'main'): string => `${ROOT}${folder}/${page}`

/** The tool that a page belongs to. */
export function textToolOf(route: string): TextTool {
  // Cuts off as many characters as ROOT has, without comparing them, and takes what stands before
  // the next slash: subpackages/packageForToolbox/AI-logogram/detail gives AI-logogram. With a
  // slash in front of the route the cut falls one character short, the folder comes out empty, and
  // the error below is thrown.
  const folder = route.slice(ROOT.length).split('/')[0]
  const tool = textTools.find(tool => tool.folder === folder)
  if (!tool)
    throw new Error(`no text tool: ${route}`)
  return tool
}
