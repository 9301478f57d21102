import { emojiToken, parseEmojiTokens } from '@/ui/media/emoji'

/*
 * An editable element shows emojis as pictures; what it stands for is a text with their tokens. Places in it are counted
 * in characters of that text.
 */

/** Of a node and all within it. */
function textOf(node: Node): string {
  if (node instanceof Text)
    return node.data
  if (node instanceof HTMLBRElement)
    return '\n'
  if (node instanceof HTMLElement && node.dataset.emoji)
    return emojiToken(node.dataset.emoji)
  // Some web views put a new line into a block of its own.
  return [...node.childNodes].map((child, place) => (place && child instanceof HTMLDivElement ? '\n' : '') + textOf(child)).join('')
}

/** An empty last line needs a second break to be seen; it isn't part of the text. */
export const readTokenText = (root: HTMLElement): string => textOf(root).replace(/\n$/, '')

export function drawTokenText(root: HTMLElement, text: string): void {
  const nodes = parseEmojiTokens(text).map((part) => {
    if (part.type === 'text')
      return document.createTextNode(part.value)
    const picture = Object.assign(document.createElement('img'), { src: part.url, alt: '', draggable: false })
    picture.dataset.emoji = part.key
    return picture
  })
  root.replaceChildren(...nodes, ...text.endsWith('\n') ? [document.createElement('br')] : [])
}

function placeOf(root: HTMLElement, container: Node, offset: number): number {
  const before = document.createRange()
  before.setStart(root, 0)
  before.setEnd(container, offset)
  return textOf(before.cloneContents()).length
}

/** Nothing while the caret is somewhere else. */
export function readSelection(root: HTMLElement): [start: number, end: number] | undefined {
  const selection = getSelection()
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  if (range && root.contains(range.startContainer) && root.contains(range.endContainer))
    return [placeOf(root, range.startContainer, range.startOffset), placeOf(root, range.endContainer, range.endOffset)]
}

/** Browsers scroll to a caret only while somebody types. */
export function showCaret(root: HTMLElement, place: number): void {
  placeCaret(root, place)
  const mark = document.createElement('span')
  getSelection()?.getRangeAt(0).insertNode(mark)
  mark.scrollIntoView({ block: 'nearest' })
  mark.remove()
  root.normalize()
  placeCaret(root, place)
}

/** For an element that was just drawn. */
export function placeCaret(root: HTMLElement, place: number): void {
  const range = document.createRange()
  let left = place
  range.selectNodeContents(root)
  range.collapse(false)
  for (const [index, node] of root.childNodes.entries()) {
    const length = textOf(node).length
    if (left > length) {
      left -= length
      continue
    }
    if (node instanceof Text)
      range.setStart(node, left)
    else
      range.setStart(root, index + (left ? 1 : 0))
    range.collapse(true)
    break
  }
  getSelection()?.removeAllRanges()
  getSelection()?.addRange(range)
}
