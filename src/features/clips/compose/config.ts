/** The settings of a job's look; the pages that change them pass these records back and forth. */

export interface ComposeSubtitleConfig {
  enabled: boolean
  /** From the back end's list of fonts. */
  fontName: string
  /** On a frame of 720 × 1280, like all sizes here. */
  fontSize: number
  introAnimation: boolean
  /** "#" and six hex digits. */
  primaryColor: string
  outlineColor: string
  outlineWidth: number
  subtitleY: number
  /** Decorated texts, which no page offers any more. */
  useHuazi: boolean
  huaziStyleIDs: string[]
}

export const defaultComposeSubtitle: ComposeSubtitleConfig = {
  enabled: false,
  fontName: 'longzhu',
  fontSize: 43,
  introAnimation: false,
  primaryColor: '#00C261',
  outlineColor: '#000000',
  outlineWidth: 2,
  subtitleY: 993,
  useHuazi: false,
  huaziStyleIDs: [],
}

/** The corners for the picture in the picture, with the back end's names for them. */
export const pipPositions = [
  { key: 'top-left', name: '左上', code: 1 },
  { key: 'top-right', name: '右上', code: 2 },
  { key: 'bottom-left', name: '左下', code: 3 },
  { key: 'bottom-right', name: '右下', code: 4 },
] as const
type PipPosition = typeof pipPositions[number]['key']
export const pipPositionOf = (key: string) => pipPositions.find(position => position.key === key) ?? pipPositions[3]

export interface ComposeAppearanceConfig {
  useSticker: boolean
  useTransition: boolean
  useProgress: boolean
  useCameraMove: boolean
  usePip: boolean
  pipPosition: PipPosition
  /** Percent, like the blur of its edges. */
  pipOpacity: number
  pipBlur: number
}

export const defaultComposeAppearance: ComposeAppearanceConfig = {
  useSticker: false,
  useTransition: false,
  useProgress: false,
  useCameraMove: false,
  usePip: false,
  pipPosition: 'bottom-right',
  pipOpacity: 70,
  pipBlur: 60,
}

export interface ComposeMusicChoice {
  category: number
  /** 0: no music. */
  musicId: number
  musicName: string
}
export const noMusic: ComposeMusicChoice = { category: 0, musicId: 0, musicName: '' }

export interface ComposeTemplateChoice { id: string | number, isSystem: boolean, name: string, prompt: string }

export interface ComposeCleanConfig { enabled: boolean, requirements: string }

/** Percent. */
export const composeSpeedOptions = [100, 110, 120, 130, 150].map(value => ({ value, label: `${(value / 100).toFixed(1)}x` }))
export const speedOptionOf = (percent: unknown) => composeSpeedOptions.find(({ value }) => value === Number(percent)) ?? composeSpeedOptions[0]!

export const materialTypes = {
  1: { title: '素材库', folder: 'main', upload: '上传素材' },
  2: { title: '自定义开头', folder: 'intro', upload: '上传开头' },
  3: { title: '自定义结尾', folder: 'outro', upload: '上传结尾' },
} as const
export type MaterialType = keyof typeof materialTypes

/** A video of the library, chosen for a job. */
export interface SelectedComposeMaterial { id: string | number, name: string, path: string, /** seconds */ duration: number }

/** The most seconds that all videos of a job may last together. */
export const LONGEST = 600
export const totalDuration = (videos: readonly SelectedComposeMaterial[]): number => videos.reduce((sum, { duration }) => sum + duration, 0)

/** 125 → "2:05" */
export function clockText(seconds: number): string {
  const whole = Math.max(Math.round(seconds), 0)
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}

/** The messages between the pages of a job's settings and the page that opened them. */
export interface ComposeExchange {
  initMaterialLibrary: { maxDuration: number, selected: SelectedComposeMaterial[] }
  applyMainMaterials: SelectedComposeMaterial[]
  applyOptionalMaterial: SelectedComposeMaterial[]
  /** The material was deleted from the library. */
  materialDeleted: SelectedComposeMaterial['id']
  initSubtitleConfig: ComposeSubtitleConfig
  applySubtitleConfig: ComposeSubtitleConfig
  initMusicConfig: ComposeMusicChoice
  applyMusicConfig: ComposeMusicChoice
  initAppearanceConfig: ComposeAppearanceConfig
  applyAppearanceConfig: ComposeAppearanceConfig
  initTemplateConfig: ComposeTemplateChoice | null
  applyTemplateConfig: ComposeTemplateChoice | null
  initCleanConfig: ComposeCleanConfig
  applyCleanConfig: ComposeCleanConfig
}

/** A picture out of a video that the operator stores, one second after its start. */
export const frameOf = (video: string, width: number, height: number): string =>
  video && `${video}${video.includes('?') ? '&' : '?'}x-oss-process=video/snapshot,t_1000,f_jpg,w_${width},h_${height},m_fast`
