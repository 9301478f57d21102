import { shallowRef } from 'vue'
import { loadAreaList } from '@/trade/people/locations'

/** Names of cities by their codes, as short as people say them; empty until the list of areas is there. */
export function useCityNames() {
  const cities = shallowRef<Record<string, string>>({})
  loadAreaList().then(({ city_list }) => { cities.value = city_list }, () => {})
  return (code: string | number | undefined): string => (cities.value[code ?? ''] ?? '').replace('市', '')
}
