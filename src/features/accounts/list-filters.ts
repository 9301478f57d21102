/*
 * Supplies the operator and label choices for a list's filters. The caller gets the refs at once
 * and fills them by calling load.
 */
import type { Choice } from '@/ui/choices'
import { shallowRef } from 'vue'
import { listOperators } from '@/core/api/orders'
import { showToast } from '@/runtime/feedback'
import { getLabels } from './labels'

/** What a list's filters offer; they stay empty when they can't be had. */
export function useFilterChoices(allLabels: Choice) {
  const operators = shallowRef<Choice[]>([])
  const labels = shallowRef<Choice[]>([allLabels])

  async function load() {
    // Not awaited, so load may finish before the labels arrive; if they fail, the present choices
    // stay, without a message.
    void getLabels().then(list => labels.value = [allLabels, ...list], () => {})
    const { code, data, msg } = await listOperators()
    if (code === 1000)
      operators.value = data.map(({ id, nickname }) => ({ id, name: nickname }))
    else
      showToast(msg)
  }
  return { operators, labels, load }
}
