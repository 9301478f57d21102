export interface Choice {
  id: string | number
  name: string
  image?: string
  /** Below the name. */
  hint?: string
  /** Why it can't be chosen. */
  disabled?: string
}

/** The choice after a tap on `id`: single ones replace each other, further ones beyond the limit are refused. */
export function toggled(chosen: readonly Choice['id'][], id: Choice['id'], { multiple = false, limit = Infinity } = {}): Choice['id'][] | undefined {
  if (chosen.includes(id))
    return chosen.filter(other => other !== id)
  if (!multiple)
    return [id]
  return chosen.length < limit ? [...chosen, id] : undefined
}
