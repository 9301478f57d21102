/** Matches what the user sees as one character: also flags, letters with accents, and emojis with a skin tone or joined to others. */
const SIGN = /(?:\p{Regional_Indicator}{2}|.)(?:[\p{M}\p{Emoji_Modifier}\u{E0020}-\u{E007F}]|\u200D.)*/gsu
const MOST_SIGNS = 20

export const cutKeyword = (typed: string): string => (typed.match(SIGN) ?? []).slice(0, MOST_SIGNS).join('')

/** Empty when there is nothing to search for. */
export function keywordOf(typed: string): string {
  const keyword = cutKeyword(typed.trim())
  return keyword === '#' ? '' : keyword
}
