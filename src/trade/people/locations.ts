import type { Read } from '@/core/requests/answer'
import { fields, listOf, MalformedAnswer, neededText, record, text } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { rawRequest } from '@/core/requests/request'
import { storage } from '@/phone/storage'
import { imageBaseUrl } from '@/settings'

const names = (value: unknown): Record<string, string> =>
  value ? Object.fromEntries(Object.entries(fields(value)).map(([code, name]) => [code, text(name)])) : {}
/** An empty list fails, as it would be stored permanently. */
const someNames: typeof names = (value) => {
  const read = names(value)
  if (!Object.keys(read).length)
    throw new MalformedAnswer('no names')
  return read
}
const areaList = record({ province_list: someNames, city_list: someNames, county_list: names })
/**
 * Names by six-digit codes: a city's code starts with the first two digits of its province's, a county's with the first
 * four of its city's.
 */
export type AreaList = Read<typeof areaList>

const KEY = 'location_data'
let loading: Promise<AreaList> | undefined

/** Loaded once, then stored on the phone. */
export async function loadAreaList(): Promise<AreaList> {
  const known = recall(KEY, areaList)
  if (known)
    return known
  loading ??= rawRequest({ url: `${imageBaseUrl}/json/location_map.json` })
    .then((answer) => {
      const fetched = areaList(answer)
      storage.set(KEY, fetched)
      return fetched
    })
    .finally(() => loading = undefined)
  return loading
}

/** Empty when no city has this code. */
export const cityNameByCode = (code: string | number, { city_list }: AreaList): string => city_list[code] ?? ''
export const fetchCityName = async (code: string | number): Promise<string> => cityNameByCode(code, await loadAreaList())

const place = { label: text, value: neededText }
const provinceTree = record({ data: listOf(record({ ...place, children: listOf(record(place)) })) })

/** The provinces with their cities, in the form that pickers need. */
export const loadProvinceCityJson = async () =>
  provinceTree(await rawRequest({ url: `${imageBaseUrl}/json/location_province_city.json` })).data
