import { loadAreaList } from '@/trade/people/locations'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

/** Names of cities by their codes, as short as people say them; empty until the list of areas is there. */
export function useCityNames() {
  const { answer: areas } = useLatestAnswer(loadAreaList, { wait: 0 })
  return (code: string | number | undefined): string => (areas.value?.city_list[code ?? ''] ?? '').replace('市', '')
}
