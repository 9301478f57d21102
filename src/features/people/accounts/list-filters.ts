import type { Choice } from '@/ui/choices'
import { shallowRef } from 'vue'
import { listOperators } from '@/core/api/orders'
import { showToast } from '@/runtime/feedback'
import { getLabels } from './labels'

/** Whose accounts a list can be narrowed to; nobody's when that can't be had. */
export async function loadOperatorChoices(): Promise<Choice[]> {
  const { code, data, msg } = await listOperators()
  if (code !== 1000)
    showToast(msg)
  return data.map(({ id, nickname }) => ({ id, name: nickname }))
}

/** What the filters of a list offer. */
export function useFilterChoices(allLabels: Choice) {
  const operators = shallowRef<Choice[]>([])
  const labels = shallowRef<Choice[]>([allLabels])
  return {
    operators,
    labels,
    load() {
      void loadOperatorChoices().then(choices => operators.value = choices)
      void getLabels().then(list => labels.value = [allLabels, ...list], () => {})
    },
  }
}
