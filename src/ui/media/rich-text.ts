import type { VNode } from 'vue'
import { h } from 'vue'
import { pictureUrl } from '@/core/addresses'
import VelquarinPlayer from './VelquarinPlayer.vue'

/**
 * Renders HTML texts of the operator safely: only the elements and styles that are listed here are rendered, so a text
 * can't run scripts, load files or cover the page.
 */
interface Taps { onPicture: (src: string) => void, onLink: (href: string) => void }

const kept = new Set([
  ...['p', 'div', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'ul', 'ol', 'li', 'blockquote', 'pre', 'table', 'thead', 'tbody', 'tfoot', 'tr', 'th', 'td'],
  ...['span', 'strong', 'b', 'em', 'i', 'u', 's', 'strike', 'del', 'sup', 'sub', 'br', 'hr'],
])
/** Elements that editors use to group paragraphs. */
const boxes = new Set(['section', 'article', 'header', 'footer', 'main', 'center', 'figure', 'figcaption', 'dl', 'dt', 'dd'])
const dropped = new Set(['script', 'style', 'template', 'iframe', 'object', 'title', 'noscript'])

const textStyles = ['font-size', 'font-weight', 'font-style', 'text-decoration', 'color', 'background-color', 'vertical-align', 'text-align', 'text-indent', 'line-height']

/** Browsers return most colours in the form "rgb(51, 51, 51)". */
const greyOf = (color: string): number | undefined => {
  const channels = color.match(/[\d.]+/g)?.slice(0, 3).map(Number) ?? []
  return channels.length === 3 && Math.max(...channels) - Math.min(...channels) < 16 ? channels[0] : undefined
}
/** Pasted texts keep the black or white of their source, which would be unreadable on a dark page. */
const isPastedColour = (name: string, value: string) => name === 'color'
  ? ['black', 'windowtext'].includes(value) || (greyOf(value) ?? 255) < 128
  : name === 'background-color' && (value === 'white' || (greyOf(value) ?? 0) > 240)

const styleOf = (element: Element, names = textStyles) => element instanceof HTMLElement
  ? Object.fromEntries(names.map(name => [name, element.style.getPropertyValue(name)] as const).filter(([name, value]) => value && !isPastedColour(name, value)))
  : {}

const sourceOf = (video: Element) => [video, ...video.querySelectorAll('source')].map(from => from.getAttribute('src')).find(Boolean)

function draw(node: Node, taps: Taps): (VNode | string)[] {
  if (node.nodeType === Node.TEXT_NODE)
    return [node.textContent ?? '']
  if (!(node instanceof Element))
    return []
  const tag = node.localName
  if (dropped.has(tag))
    return []
  const children = () => [...node.childNodes].flatMap(child => draw(child, taps))

  if (tag === 'img') {
    const src = node.getAttribute('src')
    // In a link, a tap on the picture opens the link.
    const isLinked = !!node.closest('a')?.textContent?.trim()
    return src ? [h('img', { src: pictureUrl(src), alt: node.getAttribute('alt') ?? '', style: styleOf(node, ['width']), onClick: isLinked ? undefined : () => taps.onPicture(pictureUrl(src)) })] : []
  }
  if (tag === 'video') {
    const src = sourceOf(node)
    return src ? [h(VelquarinPlayer, { src: pictureUrl(src), poster: pictureUrl(node.getAttribute('poster') ?? '') || undefined, class: 'rich-video' })] : []
  }
  if (tag === 'a') {
    const href = node.getAttribute('href') ?? ''
    return node.textContent?.trim() ? [h('a', { role: 'link', tabindex: 0, onClick: () => taps.onLink(href) }, children())] : children()
  }
  const style = styleOf(node)
  if (kept.has(tag))
    return [h(tag, { style }, children())]
  if (boxes.has(tag))
    return [h('div', { style }, children())]
  // Other elements are removed, but their text and its style are kept.
  return Object.keys(style).length ? [h('span', { style }, children())] : children()
}

/** Returns an empty list when there is nothing to show. */
export function drawRichText(html: string, taps: Taps): (VNode | string)[] {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  return body.textContent?.trim() || body.querySelector('img[src], video') ? [...body.childNodes].flatMap(node => draw(node, taps)) : []
}
