import { isNative } from './native'

/** For browsers without a clipboard API: selects the text and copies the selection. */
function copySelection(text: string): void {
  const area = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  area.style.cssText = 'position:fixed;opacity:0'
  document.body.append(area)
  area.select()
  const copied = document.execCommand('copy')
  area.remove()
  if (!copied)
    throw new Error('the browser refused to copy')
}

export async function copyText(text: string): Promise<void> {
  if (isNative) {
    const { Clipboard } = await import('@capacitor/clipboard')
    return Clipboard.write({ string: text })
  }
  try {
    await navigator.clipboard.writeText(text)
  }
  catch {
    copySelection(text)
  }
}

/** Rejects when the user doesn't allow it. */
export async function readText(): Promise<string> {
  if (!isNative)
    return navigator.clipboard.readText()
  const { Clipboard } = await import('@capacitor/clipboard')
  return (await Clipboard.read()).value
}
