const MARKS = String.raw`，。！？；：（）【】《》,.;:!()[\]<>"'`
const SENTENCE_ENDS = ['”', '。', '？', '！']

/** Puts each sentence on a line of its own; the text's own line breaks and spaces are ignored. */
export function formatNovelText(text: string): string {
  let lines = text.trim().replace(/[ \u200B\u00A0\u3000\r\n]/g, '')
  for (const end of SENTENCE_ENDS)
    lines = lines.replace(new RegExp(`${end}+`, 'g'), `${end}\n`)
  // A punctuation mark at the start of a line is removed or moved to the line before.
  return lines
    .replace(new RegExp(`\n[${MARKS}]`, 'g'), '\n')
    .replace(new RegExp(`([^${MARKS}])\n([${MARKS}])`, 'g'), '$1$2\n')
}
