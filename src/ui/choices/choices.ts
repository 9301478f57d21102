export interface Choice {
  id: string | number
  name: string
  image?: string
  /** Shown below the name. */
  hint?: string
  /** The reason why this can't be chosen. */
  disabled?: string
}

/** The choice after a tap on `id`. A new single choice replaces the old one; a multiple choice ignores taps beyond the limit. */
export function toggled(chosen: readonly Choice['id'][], id: Choice['id'], { multiple = false, limit = Infinity } = {}): Choice['id'][] | undefined {
  if (chosen.includes(id))
    return chosen.filter(other => other !== id)
  if (!multiple)
    return [id]
  return chosen.length < limit ? [...chosen, id] : undefined
}
