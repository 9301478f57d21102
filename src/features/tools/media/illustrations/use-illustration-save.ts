/*
 * Controls the dialog and the run that put chosen illustrations into the album. `start` sets the
 * batch and shows the introduction once; `confirm` then does what the present phase calls for.
 * `run` hands the batch to `saveInSequence`, mirrors its progress in `state` and picks the closing
 * phase from the result. What is still pending there becomes the batch of the next run.
 */
import type { IllustrationItem } from './catalogue'
import type { SaveState } from './save-in-sequence'
import { computed, shallowRef } from 'vue'
import { openSettings } from '@/phone/device'
import { onUnload } from '@/runtime/page'
import { AlbumRefused, saveIllustration } from './save-illustration'
import { saveInSequence } from './save-in-sequence'

export type SavePhase = 'intro' | 'saving' | 'stopped' | 'partial' | 'success' | 'permission' | 'permission-return'

interface Texts { title: string, message: string, confirm: string, cancel: string }

function textsOf(phase: SavePhase, total: number, { saved, failed, pending }: SaveState): Texts {
  switch (phase) {
    case 'intro': return { title: '保存图片到相册', message: `保存你选中的${total}张配图，需要访问相册。请在系统提示中允许保存。`, confirm: '允许并保存', cancel: '暂不保存' }
    case 'saving': return { title: '正在保存配图', message: '', confirm: '', cancel: '' }
    case 'stopped': return { title: '已停止保存', message: `已保存${saved.length}张，还有${pending.length}张未保存。`, confirm: '继续保存', cancel: '稍后保存' }
    case 'partial': return { title: saved.length ? '部分配图保存失败' : '配图保存失败', message: `${saved.length}张已保存，${failed.length}张失败，请检查网络后重试。`, confirm: '重试失败图片', cancel: '稍后再试' }
    case 'success': return { title: `已保存${saved.length}张`, message: '配图已保存到系统相册，可以前往相册查看。', confirm: '完成', cancel: '' }
    case 'permission': return { title: '相册权限未开启', message: '请开启相册权限后重试，未保存的配图仍保持选中。', confirm: '去设置', cancel: '暂不保存' }
    case 'permission-return': return { title: '设置后重新保存', message: '请在系统设置中允许保存到相册，返回后点击重新保存。已保存的配图不会重复保存。', confirm: '重新保存', cancel: '稍后保存' }
  }
}

const nothing: SaveState = { saved: [], failed: [], pending: [], isRefused: false }

/** Saves illustrations one by one and controls the dialog for it; `onSaved` gets the ids saved so far. */
export function useIllustrationSave(onSaved: (ids: string[]) => void) {
  /** Undefined when no dialog is open. */
  const phase = shallowRef<SavePhase>()
  /** The system settings are being opened. */
  const isAuthorizing = shallowRef(false)
  const isStopping = shallowRef(false)
  const batch = shallowRef<IllustrationItem[]>([])
  const state = shallowRef(nothing)
  // Stays true after the first consent, so later saves on the same page start without the
  // introduction.
  let isIntroduced = false
  let isUnloaded = false
  onUnload(() => isUnloaded = true)

  async function run(): Promise<void> {
    phase.value = 'saving'
    isStopping.value = false
    // Counts belong to one run: after 2 of 20 pictures, continuing starts at 0 and ends with 18
    // saved.
    state.value = nothing
    const end = await saveInSequence(batch.value, {
      save: item => saveIllustration(item, () => isUnloaded),
      // Asked between pictures only, so a stop lets the present one finish.
      shouldStop: () => isStopping.value || isUnloaded,
      isPermissionError: failure => failure instanceof AlbumRefused,
      onResult(now) {
        state.value = now
        onSaved(now.saved)
      },
    })
    state.value = end
    // The order matters. A refusal also leaves pending pictures, so it is checked first. A stop
    // during the last picture counts as a success if that picture was saved, because nothing is
    // pending then.
    phase.value = end.isRefused ? 'permission' : isStopping.value && end.pending.length ? 'stopped' : end.failed.length ? 'partial' : 'success'
  }

  function start(items: IllustrationItem[]) {
    batch.value = items
    if (isIntroduced)
      void run()
    else
      phase.value = 'intro'
  }

  async function goToSettings() {
    isAuthorizing.value = true
    // If the settings can't be opened, the phase stays at 'permission' and the user can try again.
    await openSettings().then(() => phase.value = 'permission-return', () => {})
    isAuthorizing.value = false
  }

  const close = () => { phase.value = undefined }
  const goOn = () => {
    isIntroduced = true
    // Failed pictures are among the pending ones and so are tried again. The filter has to read
    // `state` before `run` clears it.
    start(batch.value.filter(({ id }) => state.value.pending.includes(id)))
  }

  return {
    phase,
    isAuthorizing,
    isStopping,
    state,
    total: computed(() => batch.value.length),
    texts: computed(() => phase.value && textsOf(phase.value, batch.value.length, state.value)),
    /** True while the page can't be left and the choice can't be changed. */
    isSaving: computed(() => phase.value === 'saving' || phase.value === 'intro' || isAuthorizing.value),
    start,
    stop: () => { isStopping.value = true },
    close,
    confirm() {
      if (phase.value === 'success')
        return close()
      if (phase.value === 'permission')
        return void goToSettings()
      // Must not go through `goOn`: before the first run nothing is pending yet, so its filter
      // would empty the batch.
      if (phase.value === 'intro') {
        isIntroduced = true
        return void run()
      }
      // Reached from 'stopped', 'partial' and 'permission-return', which all continue with the
      // pending pictures.
      goOn()
    },
  }
}

export type IllustrationSave = ReturnType<typeof useIllustrationSave>
