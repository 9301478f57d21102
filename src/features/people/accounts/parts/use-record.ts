import { onScopeDispose, shallowRef } from 'vue'

/** A record that a page shows and loads anew after changes; a late answer never replaces a newer one. */
export function useRecord<T>(load: () => Promise<T | undefined>) {
  const record = shallowRef<T>()
  const state = shallowRef<'loading' | 'there' | 'failed'>('loading')
  let question = 0
  onScopeDispose(() => question++)

  /** Resolves with what was loaded; without it the old record stays. */
  async function reload(): Promise<T | undefined> {
    const mine = ++question
    if (!record.value)
      state.value = 'loading'
    const answer = await load().catch(() => undefined)
    if (mine !== question)
      return undefined
    record.value = answer ?? record.value
    state.value = record.value ? 'there' : 'failed'
    return answer
  }
  return { record, state, reload }
}
