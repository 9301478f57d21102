/** Some editors store a text as blocks instead of HTML, each in its own format; all are turned into HTML here. */

type Block = Record<string, unknown>

/**
 * Follows a dotted path such as data.file.url and gives undefined as soon as a step isn't an
 * object.
 */
const at = (value: unknown, path: string): unknown =>
  path.split('.').reduce((inner, name) => typeof inner === 'object' && inner ? (inner as Block)[name] : undefined, value)
/**
 * The order of the paths is their priority. Empty strings, 0 and false are passed over, but an
 * empty array counts as found and ends the search.
 */
const firstOf = (block: Block, ...paths: string[]) => paths.map(path => at(block, path)).find(Boolean)

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', '\'': '&#39;', '`': '&#96;' }
/**
 * Each character that a pattern matches needs an entry in the table above, or "undefined" would be
 * written in its place.
 */
const escaped = (text: string, pattern = /[&<>"']/g) => text.replace(pattern, character => escapes[character]!)

/** A text that contains tags is already HTML. */
function runOf(value: unknown): string {
  const text = value && typeof value !== 'object' ? String(value) : ''
  // A tag needs a letter right after < or </, so "1 < 2" is no tag and gets escaped.
  return /<\/?[a-z][^>]*>/i.test(text) ? text : escaped(text)
}

/** Trims only the whole block: spaces at the edges of its parts separate words. */
const textOf = (value: unknown) => runOf(value).trim()

function element(tag: string, inner: string, attributes: Block = {}): string {
  // Attributes without a value are dropped, so callers can pass a poster or source that may be
  // undefined.
  const written = Object.entries(attributes)
    .filter(([name, value]) => name && value)
    .map(([name, value]) => ` ${name}="${escaped(String(value), /[&<>"'`]/g)}"`)
  return `<${tag}${written.join('')}>${inner}</${tag}>`
}

function contentOf(block: Block): string {
  // A content that is no array is hidden here, because it is the block's own text and is read as
  // such by the callers.
  const inner = firstOf({ ...block, content: Array.isArray(block.content) && block.content }, 'children', 'blocks', 'content', 'data.children', 'data.blocks', 'data.content', 'items')
  return inner ? blocksToHtml(inner) : ''
}

function itemsOf(block: Block): string {
  const items = firstOf(block, 'data.items', 'items')
  return Array.isArray(items) ? items.map(itemOf).filter(Boolean).map(item => element('li', item)).join('') : ''
}

/** The text of a list item comes before the items nested in it. */
function itemOf(item: unknown): string {
  // Wrapping turns null into an empty object and a string into one without these fields, so any
  // item can be destructured.
  const { content, text, items } = new Object(item) as Block
  const words = textOf(content) || textOf(text)
  // Without both words and nested items, the item is drawn like any other block; a plain string
  // takes this way too.
  return words && Array.isArray(items) && items.length ? words + element('ul', itemsOf({ items })) : blocksToHtml(item)
}

const row = (cells: unknown) => element('tr', (Array.isArray(cells) ? cells : []).map(cell => element('td', blocksToHtml(cell))).join(''))
function table(block: Block): string {
  // Rows given as arrays of cells are built here; a table made of nested row and cell blocks goes
  // through contentOf instead.
  const rows = at(block, 'data.content')
  return element('table', Array.isArray(rows) ? rows.map(row).join('') : contentOf(block))
}

const about = (block: Block) => firstOf(block, 'attrs', 'attrsMap', 'attributes') as Block | undefined
const source = (block: Block) => at(about(block), 'src') || firstOf(block, 'src', 'url', 'file.url', 'data.file.url', 'data.src', 'data.url', 'data.video.url')
const listed = (tag: string) => (block: Block) => element(tag, itemsOf(block) || contentOf(block))

function heading(block: Block): string {
  // A level that is missing, 0 or not numeric becomes 2; the others are then limited to 1 to 6, so
  // 9 gives h6.
  const level = Number(at(about(block), 'level') || firstOf(block, 'data.level', 'level') || 2) || 2
  return element(`h${Math.min(Math.max(level, 1), 6)}`, contentOf(block) || textOf(firstOf(block, 'data.text', 'text')))
}
/**
 * An image has no end tag, so the one that element writes is taken off again.
 */
const image = (block: Block) => source(block) ? element('img', '', { src: source(block) }).replace('</img>', '') : ''
const video = (block: Block) => source(block) ? element('video', '', { src: source(block), poster: at(about(block), 'poster') || firstOf(block, 'poster', 'data.poster') }) : ''
const list = (block: Block) => listed(at(block, 'data.style') === 'ordered' ? 'ol' : 'ul')(block)

/**
 * The keys are in lower case because blocksToHtml lowers the kind before looking it up: bulletList
 * is found as bulletlist. In a Map, a kind such as "constructor" finds nothing, unlike in a plain
 * object.
 */
const kinds = new Map<string, (block: Block) => string>(Object.entries({
  text: block => runOf(firstOf(block, 'text', 'value', 'data.text')),
  img: image,
  image,
  picture: image,
  video,
  media: video,
  paragraph: block => element('p', contentOf(block) || textOf(firstOf(block, 'data.text', 'text', 'content'))),
  header: heading,
  heading,
  list,
  checklist: list,
  bulletlist: list,
  table,
  orderedlist: listed('ol'),
  listitem: block => element('li', contentOf(block) || textOf(block.text)),
  quote: block => element('blockquote', textOf(firstOf(block, 'data.text', 'text'))),
  delimiter: () => '<hr>',
  hr: () => '<hr>',
  br: () => '<br>',
  hardbreak: () => '<br>',
} satisfies Record<string, (block: Block) => string>))

const blockTags = /^(?:p|div|h[1-6]|[uo]l|li|blockquote|pre|table|thead|tbody|t[rhd])$/
/**
 * Tags within a line; their text keeps its outer spaces, which separate it from the neighbouring
 * words.
 */
const runTags = /^(?:span|strong|[biusa]|em|del|code|su[pb]|mark)$/

function blocksToHtml(value: unknown): string {
  // Strings in a list are parts of a line and stay untrimmed, whereas a single string is trimmed
  // below as a whole block.
  if (Array.isArray(value))
    return value.map(part => typeof part === 'string' ? runOf(part) : blocksToHtml(part)).join('')
  if (typeof value !== 'object' || !value)
    return textOf(value)
  const block = value as Block
  const kind = textOf(firstOf(block, 'type', 'tag', 'name', 'node')).toLowerCase()
  const known = kinds.get(kind)?.(block)
  // An empty result, as from an image without a source, falls through to the general handling
  // below.
  if (known)
    return known
  if (typeof block.html === 'string')
    return textOf(block.html)
  const inner = contentOf(block)
  const isRun = runTags.test(kind)
  const text = inner || (isRun ? runOf : textOf)(firstOf(block, 'data.text', 'text', 'value', 'content'))
  if (text && (isRun || blockTags.test(kind)))
    return element(kind, text, about(block))
  // For an unknown kind, nested blocks are returned without a wrapper, and a bare text is put into
  // a paragraph.
  return inner || (text && element('p', text))
}

/** A text that is already HTML is returned unchanged. */
export function richJsonToHtml(content: string): string {
  try {
    return blocksToHtml(JSON.parse(content))
  }
  catch {
    // Reached when the content isn't JSON, but also when drawing the blocks throws; the raw JSON
    // is then returned.
    return content
  }
}
