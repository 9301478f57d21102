import type { MaterialType, SelectedComposeMaterial } from '../config'
import type { ComposeSettings } from './last-config'
import { formatCount } from '@/core/figures/numbers'
import { defaultComposeAppearance, pipPositionOf, speedOptionOf } from '../config'

/** The videos of a job: the main material, and the videos before and after it. */
export type JobVideos = Record<MaterialType, SelectedComposeMaterial[]>

const onOff = (isOn: boolean) => isOn ? 1 : 2

function buildRenderConfig({ subtitle, music, template, appearance, speedPercent }: ComposeSettings) {
  const look = { ...defaultComposeAppearance, ...appearance }
  return {
    template: template?.prompt ?? '',
    use_subtitle: onOff(subtitle.enabled),
    font_size: subtitle.fontSize,
    primary_color: subtitle.primaryColor,
    outline_color: subtitle.outlineColor,
    outline_width: subtitle.outlineWidth,
    subtitle_y: subtitle.subtitleY,
    intro_anim: onOff(subtitle.introAnimation),
    font_name: subtitle.fontName,
    use_huazi: 2,
    huazi_styles: [],
    use_sticker: onOff(look.useSticker),
    use_transition: onOff(look.useTransition),
    use_progress: onOff(look.useProgress),
    use_pip: onOff(look.usePip),
    use_camera_move: onOff(look.useCameraMove),
    use_music: onOff(music.musicId > 0),
    pip_position: pipPositionOf(look.pipPosition).code,
    pip_opacity: look.pipOpacity,
    pip_feather: look.pipBlur,
    speed_percent: speedOptionOf(speedPercent).value,
  }
}

export const jobRequest = (videos: JobVideos, count: number, settings: ComposeSettings) => ({
  source_video_urls: videos[1].map(({ path }) => path),
  variant_count: count,
  render_config: buildRenderConfig(settings),
  intro_url: videos[2][0]?.path ?? '',
  outro_url: videos[3][0]?.path ?? '',
  music_id: settings.music.musicId,
  clean_enabled: 2,
  clean_product_hint: '',
})

/** The price in points of each clip beyond the free ones. */
const PRICE = 100

export function costText(count: number, available: number): string {
  const free = Math.min(available, count)
  return `免费额度 ${formatCount(free)} 条 · 积分 ${formatCount(PRICE * (count - free))}`
}

/** Why a job was refused, for the reasons that have a dialog of their own. */
export function refusalOf(failure: unknown): 'maintenance' | 'points' | undefined {
  // The reason may stand in any of several fields.
  const told = JSON.stringify((failure as { data?: unknown }).data) ?? ''
  if (/compose_submit_maintenance|系统升级维护中/.test(told))
    return 'maintenance'
  return /points_insufficient|积分不足/.test(told) ? 'points' : undefined
}
