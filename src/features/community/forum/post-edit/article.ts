/** A part of a long article. The first and the last part are always texts. */
export type ArticleBlock = { id: number, text: string } | { id: number, picture: string }

let lastId = 0
const textBlock = (text: string) => ({ id: ++lastId, text })
export const newArticle = (): ArticleBlock[] => [textBlock('')]

export const isText = (block: ArticleBlock): block is { id: number, text: string } => 'text' in block
export const textOf = (blocks: readonly ArticleBlock[]): string => blocks.filter(isText).map(({ text }) => text).join('')
export const countPictures = (blocks: readonly ArticleBlock[]): number => blocks.filter(block => !isText(block)).length

/**
 * Splits the text `id` at `cut` and puts a picture there; `next` is the id of the text after it. That text keeps its id, so that
 * its field stays on the page with the focus and the keyboard.
 */
export function insertPicture(blocks: readonly ArticleBlock[], id: number, cut: number, picture: string): { blocks: ArticleBlock[], next: number } {
  const { text } = blocks.find(block => block.id === id) as { text: string }
  const after = { id, text: text.slice(cut) }
  return {
    blocks: blocks.flatMap(block => block.id === id ? [textBlock(text.slice(0, cut)), { id: ++lastId, picture }, after] : block),
    next: after.id,
  }
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', '\'': '&#39;' }
const escaped = (text: string) => text.replace(/[&<>"']/g, sign => escapes[sign]!)

/** The article as the back end stores it, without empty lines at its beginning and end. */
export function articleHtml(blocks: readonly ArticleBlock[]): string {
  const isBlank = (block?: ArticleBlock) => !!block && isText(block) && !block.text.trim()
  const start = isBlank(blocks[0]) ? 1 : 0
  const end = isBlank(blocks.at(-1)) ? -1 : undefined
  return blocks.slice(start, end)
    .map((block, place, { length }) => {
      if (!isText(block))
        return `<img src="${escaped(block.picture)}" alt="文章图片">`
      // The first line keeps its indentation.
      const text = place ? block.text : block.text.replace(/^\s*\n/, '')
      return `<p>${escaped(place < length - 1 ? text : text.trimEnd()).replace(/\n/g, '<br>') || '<br>'}</p>`
    })
    .join('')
}
