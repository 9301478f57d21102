import type { ShallowRef } from 'vue'
import type { CoverTemplate } from './api'
import type { CoverRatio } from './cover'
import { computed, nextTick, onScopeDispose, shallowRef, watch } from 'vue'
import { SystemTools } from '@/core/pages/system-tools'
import { loadDrawable } from '@/phone/media'
import { showLoading, showToast } from '@/runtime/feedback'
import { templatePicture } from './api'
import { coverRatios, drawCover, inkOn } from './cover'

/** The scale from a cover's pixels to the canvas on the screen, in rpx. */
const SHOWN = 2 / 5

/** Draws a cover on a canvas, again whenever its text, background or format changes. */
export function useCover(canvas: Readonly<ShallowRef<HTMLCanvasElement | null>>) {
  const text = shallowRef('')
  const template = shallowRef<CoverTemplate>()
  /** The user's own background, which replaces the template's. */
  const ownPicture = shallowRef<Blob>()
  const ratio = shallowRef<CoverRatio>(coverRatios[0]!)
  const size = computed(() => {
    const scale = SHOWN / SystemTools.pxToRpxScale
    return { width: ratio.value.width * scale, height: ratio.value.height * scale }
  })
  /** The canvas shows the present choice. */
  const isDrawn = shallowRef(false)
  let latest = 0
  let hideLoading = () => {}

  async function draw(): Promise<void> {
    const mine = ++latest
    isDrawn.value = false
    const source = ownPicture.value ?? (template.value && templatePicture(template.value, ratio.value.ratio))
    if (!text.value || !source) {
      hideLoading()
      if (canvas.value)
        canvas.value.width = ratio.value.width // empties it
      if (text.value && template.value)
        showToast('该模版暂不支持此比例，请换一个')
      return
    }
    hideLoading = showLoading('正在生成...')
    try {
      const picture = await loadDrawable(source)
      await nextTick()
      if (mine !== latest || !canvas.value)
        return
      const colour = template.value?.font_color || inkOn(picture)
      drawCover(canvas.value, { text: text.value, ratio: ratio.value, size: size.value, colour, picture, crop: !!ownPicture.value })
      isDrawn.value = true
    }
    catch {
      if (mine === latest)
        showToast('背景图片加载失败，请重新选择')
    }
    finally {
      if (mine === latest)
        hideLoading()
    }
  }

  const tries = shallowRef(0)
  watch([text, template, ownPicture, ratio, tries], draw)
  onScopeDispose(() => {
    latest++
    hideLoading()
  })
  return {
    text,
    template,
    ownPicture,
    ratio,
    size,
    isDrawn,
    /** Called for every tap on a background, even the chosen one, because its picture may have failed to load. */
    tryAgain() {
      if (!isDrawn.value)
        tries.value++
    },
  }
}
