// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, defineAsyncComponent, defineComponent, h, nextTick, shallowRef } from 'vue'
import { useLateDialog } from './late-dialog'

/** A dialog that opens a sheet inside it. */
function dialog(seen: string[]) {
  const Inner = defineComponent((_props, { expose }) => {
    expose({ show: (text: string) => seen.push(text) })
    return () => h('p')
  })
  return defineComponent((_props, { expose }) => {
    const inner = shallowRef<{ show: (text: string) => void }>()
    // If the dialog were opened before its inner ref is set, the text would be lost silently and
    // `seen` would stay empty.
    expose({ open: (text: string) => inner.value?.show(text) })
    return () => h(Inner, { ref: inner })
  })
}

test.each(['at hand', 'still to be fetched'])('early taps open the dialog only once, each later one again; its code is %s', async (where) => {
  const seen: string[] = []
  let arrive = () => {}
  // The loader runs when the component is first rendered, and only then does `arrive` get its real
  // function. For code at hand it stays empty.
  const Dialog = where === 'at hand'
    ? dialog(seen)
    : defineAsyncComponent(() => new Promise<ReturnType<typeof dialog>>((resolve) => { arrive = () => resolve(dialog(seen)) }))
  const late = useLateDialog<[text: string]>()
  createApp(() => late.isWanted.value ? h(Dialog, { ref: late.attach }) : null).mount(document.createElement('div'))

  late.open('impatient')
  // Replaces the waiting arguments, so 'impatient' is never shown.
  late.open('first')
  // Lets `isWanted` cause the render that starts the loader; otherwise `arrive` would do nothing.
  await nextTick()
  arrive()
  await expect.poll(() => seen).toEqual(['first'])
  // The component is attached by now, so this call opens it without another load.
  late.open('second')
  await expect.poll(() => seen).toEqual(['first', 'second'])
})
