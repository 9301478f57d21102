/** The diagnosis of a video. */
export interface DiagnosisReport {
  scoring: { attr: string, /** 0 to 100 */ score: number, reason: string }[]
  issues: string[]
  suggestion: string[]
  optimized_copy: string
}

/**
 * Numbers are kept as text; anything else that isn't text becomes empty, which the callers use to
 * fall back or filter.
 */
const textOf = (value: unknown): string => typeof value === 'string' ? value : typeof value === 'number' ? String(value) : ''
const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

/** Accepts a list, or a text with numbered lines. */
export function toDiagnosisTextList(value: unknown): string[] {
  // Entries may be plain texts or records with `text` or, failing that, `content`; those that come
  // out empty are dropped.
  if (Array.isArray(value))
    return value.map(item => isRecord(item) ? textOf(item.text) || textOf(item.content) : textOf(item)).filter(Boolean)
  // Removes the numbering or dash in front of each line: "2、节奏拖沓" becomes "节奏拖沓". Blank lines
  // disappear.
  return textOf(value).split(/[\r\n]+/).map(line => line.replace(/^[-\d.\s、]+/, '').trim()).filter(Boolean)
}

/**
 * What isn't a number counts as 0. Rounding comes before the bounds: 85.5 gives 86, 120 gives 100
 * and -3 gives 0.
 */
export const clampDiagnosisScore = (value: unknown): number => Math.min(Math.max(Math.round(Number(value) || 0), 0), 100)

/**
 * Missing or malformed fields become empty texts or lists, so pages can rely on every field of a
 * report being there.
 */
function normalizeDiagnosisReport(value: unknown): DiagnosisReport | undefined {
  if (!isRecord(value))
    return
  const scoring = Array.isArray(value.scoring) ? value.scoring.filter(isRecord) : []
  return {
    scoring: scoring.map(({ attr, name, score, reason }) => ({ attr: textOf(attr) || textOf(name), score: clampDiagnosisScore(score), reason: textOf(reason) })),
    issues: toDiagnosisTextList(value.issues),
    suggestion: toDiagnosisTextList(value.suggestion),
    optimized_copy: textOf(value.optimized_copy),
  }
}

/** An AI writes the report: its JSON may be in a code fence, surrounded by text, or encoded twice. */
export function parseDiagnosisReport(value: unknown): DiagnosisReport | undefined {
  // Ends the recursion: a value that is already decoded only needs normalizing.
  if (typeof value !== 'string')
    return normalizeDiagnosisReport(value)
  const bare = value.trim().replace(/^```(?:json)?/i, '').replace(/```$/, '').trim()
  // The whole text is tried first, then the part from the first `{` to the last `}`. Without
  // braces the second candidate is empty, fails to parse and leads to undefined.
  for (const candidate of [bare, bare.slice(bare.indexOf('{'), bare.lastIndexOf('}') + 1)]) {
    let parsed: unknown
    try {
      parsed = JSON.parse(candidate)
    }
    catch {
      continue
    }
    // JSON that was encoded twice yields a string here, which goes through the same steps again.
    // Each decoding makes the text shorter, so this ends.
    return parseDiagnosisReport(parsed)
  }
  return undefined
}
