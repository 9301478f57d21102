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

type Style = Record<string, string>
/** Where an element stands. */
interface Place { isDark: boolean, /** An element around it has a background of its own. */ hasGround: boolean }

let painter: CanvasRenderingContext2D | null | undefined
/** Red, green and blue. Browsers turn every valid colour into "#rrggbb" or "rgba(…)". */
function channelsOf(colour: string): number[] {
  painter ??= document.createElement('canvas').getContext('2d')
  if (!painter)
    return [255, 255, 255]
  painter.fillStyle = '#000'
  painter.fillStyle = colour === 'windowtext' ? '#000' : colour
  const value = painter.fillStyle
  return value.startsWith('#') ? [1, 3, 5].map(start => Number.parseInt(value.slice(start, start + 2), 16)) : value.match(/[\d.]+/g)!.slice(0, 3).map(Number)
}
/** A white or almost white ground was pasted with the text. */
const isPaper = (colour: string) => Math.min(...channelsOf(colour)) > 235
function isDarkColour(colour: string): boolean {
  const [red = 0, green = 0, blue = 0] = channelsOf(colour).map(channel => (channel / 255) ** 2.2)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue < 0.1
}

/** Texts are written for a light page. On a dark one, a white ground goes, and dark words without a ground of their own get the page's colour. */
function suitDarkPage(style: Style, place: Place): Style {
  const { 'background-color': ground = '', color = '', ...others } = style
  if (ground && !isPaper(ground))
    return { ...others, 'background-color': ground, color: color || (isDarkColour(ground) ? '#fff' : '#000') }
  if (!color || place.hasGround)
    return color ? { ...others, color } : others
  return { ...others, color: isDarkColour(color) ? 'var(--text-2)' : color }
}

function styleOf(element: Element, place: Place, names = textStyles): Style {
  if (!(element instanceof HTMLElement))
    return {}
  const style = Object.fromEntries(names.map(name => [name, element.style.getPropertyValue(name)] as const).filter(([, value]) => value))
  return place.isDark ? suitDarkPage(style, place) : style
}

/** Elements without an end tag. */
const voids = /^(?:area|base|br|col|embed|hr|img|input|link|meta|source|track|wbr)$/i

/**
 * Browsers ignore the "/" of `<video … />`: all that follows would be inside the video. The "/" at the end of an address
 * without quotation marks belongs to the address.
 */
const withEndTags = (html: string) => html.replace(/<([a-z][^\s"'/<>]*)((?:\s(?:"[^"]*"|'[^']*'|[^"'<>])*)?)\/>/gi, (whole, tag: string, attributes: string) =>
  voids.test(tag) || /[\s"'][^\s"'=]*=\s*[^\s"']+$/.test(attributes) ? whole : `<${tag}${attributes}></${tag}>`)

/** Browsers repeat these in each paragraph after them until they are closed. */
const repeated = /<(\/?)(?=(?:[abisu]|big|code|em|font|nobr|small|strike|strong|tt)[\s/>])/gi
/** A start tag as browsers read it. They take a space that isn't listed here for a part of the name. */
const startTag = /<([a-z][\w:-]*)(?:[ \t\r\n]+[\w:-]+(?:[ \t\r\n]*=[ \t\r\n]*(?:"[^"<]*"|'[^'<]*'|[^\s"'<>]+))?)*[ \t\r\n]*\/?>/gi
/** An element that never has an end tag, or a comment. */
const single = /<(?:br|hr|img|wbr)>|<!--[^<>]*-->/gi
/** An element that is closed in its place, with only text in it. */
const closed = /<([a-z][\w:-]*)>[^<]*<\/\1[ \t\r\n]*>/gi

/**
 * A short text in which many formats stay open can become 90,000 elements. In such a text they are called `x-b` or
 * `x-font`, which browsers don't repeat.
 */
function withoutGrowth(html: string): string {
  const tags = html.split('<').length
  const canGrow = (text: string) => tags * (text.match(repeated)?.length ?? 0) > 20_000
  // A dot takes the place of what is removed: without it, the two halves of `</b<br>>` would become an end tag.
  let open = html.replace(startTag, '<$1>').replace(single, '.')
  for (let depth = 0; depth < 12 && canGrow(open); depth++)
    open = open.replace(closed, '.')
  return canGrow(open) ? html.replace(repeated, '<$1x-') : html
}

export const parseRichText = (html: string): HTMLElement => new DOMParser().parseFromString(withoutGrowth(withEndTags(html)), 'text/html').body

const sourceOf = (video: Element) => [video, ...video.querySelectorAll('source')].map(from => from.getAttribute('src')).find(Boolean)

function draw(node: Node, taps: Taps, place: Place): (VNode | string)[] {
  if (node.nodeType === Node.TEXT_NODE)
    return [node.textContent ?? '']
  if (!(node instanceof Element))
    return []
  const tag = node.localName.replace(/^x-/, '')
  if (dropped.has(tag))
    return []
  const style = styleOf(node, place)
  const inside = { ...place, hasGround: place.hasGround || 'background-color' in style }
  const children = () => [...node.childNodes].flatMap(child => draw(child, taps, inside))

  if (tag === 'img') {
    const src = node.getAttribute('src')
    // In a link, a tap on the picture opens the link.
    const isLinked = !!node.closest('a, x-a')?.textContent?.trim()
    return src ? [h('img', { src: pictureUrl(src), alt: node.getAttribute('alt') ?? '', style: styleOf(node, place, ['width']), onClick: isLinked ? undefined : () => taps.onPicture(pictureUrl(src)) })] : []
  }
  if (tag === 'video') {
    const src = sourceOf(node)
    return src ? [h(VelquarinPlayer, { src: pictureUrl(src), poster: pictureUrl(node.getAttribute('poster') ?? '') || undefined, class: 'rich-video' })] : []
  }
  if (tag === 'a') {
    const href = node.getAttribute('href') ?? ''
    return node.textContent?.trim() ? [h('a', { role: 'link', tabindex: 0, onClick: () => taps.onLink(href) }, children())] : children()
  }
  if (kept.has(tag))
    return [h(tag, { style }, children())]
  if (boxes.has(tag))
    return [h('div', { style }, children())]
  // Other elements are removed, but their text and its style are kept.
  return Object.keys(style).length ? [h('span', { style }, children())] : children()
}

/** Returns an empty list when there is nothing to show. */
export function drawRichText(html: string, taps: Taps, isDark = false): (VNode | string)[] {
  const body = parseRichText(html)
  return body.textContent?.trim() || body.querySelector('img[src], video') ? [...body.childNodes].flatMap(node => draw(node, taps, { isDark, hasGround: false })) : []
}
