/*
 * Keeps the settings of the last job on the phone and hands them back as a complete set. Whatever
 * was stored passes through one conversion, which fills gaps with defaults, limits the subtitle
 * sizes and scales those of version 1 to the newer frame. Reading tries the current key first and
 * then the older one, whose converted result is saved at once under the current key.
 */
import type { ComposeAppearanceConfig, ComposeMusicChoice, ComposeSubtitleConfig, ComposeTemplateChoice } from '../config'
import { storage } from '@/phone/storage'
import { defaultComposeAppearance, defaultComposeSubtitle, noMusic, speedOptionOf } from '../config'

/** The settings from which the clips of a job are made. */
export interface ComposeSettings {
  subtitle: ComposeSubtitleConfig
  music: ComposeMusicChoice
  template: ComposeTemplateChoice | null
  /** Null: the user hasn't set it yet. */
  appearance: ComposeAppearanceConfig | null
  speedPercent: number
}

/** As stored on the phone; sizes in version 1 are for a frame of 1080. */
interface ComposeLastConfig {
  version: number
  subtitle?: Partial<ComposeSubtitleConfig>
  music?: Partial<ComposeMusicChoice>
  template?: ComposeTemplateChoice
  appearance?: Partial<ComposeAppearanceConfig>
  speedPercent?: number
  clean?: { enabled: false, requirements: '' }
}

const KEY = 'ai-compose-last-config-v2'
const OLD_KEY = 'ai-compose-last-config-v1'

/**
 * Undefined means that nothing usable was stored, so the caller can try its next source. The
 * version inside the value decides about scaling, not the key it was stored under.
 */
function applyLastConfig(stored: Partial<ComposeLastConfig> | null | undefined): ComposeSettings | undefined {
  if (stored?.version !== 1 && stored?.version !== 2)
    return
  const scale = stored.version === 1 ? 720 / 1080 : 1
  const { subtitle, music, template, appearance, speedPercent } = stored
  // Only kept numbers are scaled, because the defaults already fit the new frame. A version 1
  // subtitleY of 1490 becomes 993.33, is rounded to 993 and then held between 0 and 1279.
  const size = (name: 'fontSize' | 'subtitleY', least: number, most: number) => {
    const kept = subtitle?.[name]
    const given = typeof kept === 'number' && Number.isFinite(kept) ? kept * scale : defaultComposeSubtitle[name]
    return Math.min(Math.max(Math.round(given), least), most)
  }
  return {
    subtitle: { ...defaultComposeSubtitle, ...subtitle, fontSize: size('fontSize', 12, 200), subtitleY: size('subtitleY', 0, 1279), useHuazi: false, huaziStyleIDs: [] },
    music: Number(music?.musicId) > 0 ? { ...noMusic, ...music } : noMusic,
    template: template ?? null,
    appearance: appearance ? { ...defaultComposeAppearance, ...appearance } : null,
    speedPercent: speedOptionOf(speedPercent).value,
  }
}

export function saveLastConfig({ subtitle, music, template, appearance, speedPercent }: ComposeSettings): void {
  // Unset music, template and appearance are left out; reading turns the gaps back into noMusic or
  // null.
  storage.set(KEY, {
    version: 2,
    subtitle,
    ...music.musicId > 0 && { music },
    ...template && { template },
    ...appearance && { appearance },
    speedPercent,
    clean: { enabled: false, requirements: '' },
  } satisfies ComposeLastConfig)
}

/** The settings of the last job that was sent. */
export function restoreSettings(): ComposeSettings {
  const kept = applyLastConfig(storage.get(KEY))
  if (kept)
    return kept
  const older = applyLastConfig(storage.get(OLD_KEY))
  if (older)
    saveLastConfig(older)
  return older ?? { subtitle: defaultComposeSubtitle, music: noMusic, template: null, appearance: null, speedPercent: 100 }
}
