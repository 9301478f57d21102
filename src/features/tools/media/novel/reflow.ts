const MARKS = String.raw`，。！？；：（）【】《》,.;:!()[\]<>"'`
const SENTENCE_ENDS = ['”', '。', '？', '！']

/** One sentence to a line, whatever lines and blanks the text had. */
export function formatNovelText(text: string): string {
  let lines = text.trim().replace(/[ \u200B\u00A0\u3000\r\n]/g, '')
  for (const end of SENTENCE_ENDS)
    lines = lines.replace(new RegExp(`${end}+`, 'g'), `${end}\n`)
  // A mark that was left at a line's start goes, or back to the line before.
  return lines
    .replace(new RegExp(`\n[${MARKS}]`, 'g'), '\n')
    .replace(new RegExp(`([^${MARKS}])\n([${MARKS}])`, 'g'), '$1$2\n')
}
