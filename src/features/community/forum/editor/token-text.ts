import { emojiToken, parseEmojiTokens } from '@/ui/media/emoji'

/*
 * An editable element shows emojis as pictures, but its value is a text with emoji tokens. Positions are counted in
 * characters of that text.
 */

/** The text of a node and its children. */
function textOf(node: Node): string {
  if (node instanceof Text)
    return node.data
  if (node instanceof HTMLBRElement)
    return '\n'
  if (node instanceof HTMLElement && node.dataset.emoji)
    return emojiToken(node.dataset.emoji)
  // Some web views put each new line into its own block.
  return [...node.childNodes].map((child, place) => (place && child instanceof HTMLDivElement ? '\n' : '') + textOf(child)).join('')
}

/** An empty last line is only visible with a second line break, which isn't part of the text. */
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

/** Undefined while the caret is outside the element. */
export function readSelection(root: HTMLElement): [start: number, end: number] | undefined {
  const selection = getSelection()
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  if (range && root.contains(range.startContainer) && root.contains(range.endContainer))
    return [placeOf(root, range.startContainer, range.startOffset), placeOf(root, range.endContainer, range.endOffset)]
}

/** Also scrolls to the caret, because browsers do that only while the user types. */
export function showCaret(root: HTMLElement, place: number): void {
  placeCaret(root, place)
  const mark = document.createElement('span')
  // As high as its line: an empty mark would only bring the line's top into sight.
  mark.style.cssText = 'display:inline-block;height:1.5em;vertical-align:middle'
  getSelection()?.getRangeAt(0).insertNode(mark)
  mark.scrollIntoView({ block: 'nearest' })
  mark.remove()
  root.normalize()
  placeCaret(root, place)
}

/** Expects the element as `drawTokenText` draws it, without blocks for new lines. */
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
