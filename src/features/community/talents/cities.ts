import { loadAreaList } from '@/trade/people/locations'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

/** The short names of cities by their codes; empty until the list of areas has loaded. */
export function useCityNames() {
  const { answer: areas } = useLatestAnswer(loadAreaList, { wait: 0 })
  return (code: string | number | undefined): string => (areas.value?.city_list[code ?? ''] ?? '').replace('市', '')
}
