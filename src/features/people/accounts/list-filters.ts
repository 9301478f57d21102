import type { Choice } from '@/ui/choices/choices'
import { shallowRef } from 'vue'
import { tellFailure } from '@/core/requests/tell-failure'
import { listOperators } from '@/trade/orders/orders'
import { getLabels } from './labels'

/** The operators by whom a list can be filtered; none when they can't be loaded. */
export async function loadOperatorChoices(): Promise<Choice[]> {
  try {
    return (await listOperators()).map(({ id, nickname }) => ({ id, name: nickname }))
  }
  catch (failure) {
    tellFailure(failure, '运营人列表加载失败')
    return []
  }
}

/** What the filters of a list offer. */
export function useFilterChoices(allLabels: Choice) {
  const operators = shallowRef<Choice[]>([])
  const labels = shallowRef<Choice[]>([allLabels])
  const loadOperators = async () => operators.value = await loadOperatorChoices()
  return {
    operators,
    labels,
    loadOperators,
    load() {
      void loadOperators()
      void getLabels().then(list => labels.value = [allLabels, ...list], () => {})
    },
  }
}
