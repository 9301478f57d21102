/*
 * Supplies place names by code, from storage or else from the network. The answer is read before
 * it is stored, so a malformed one throws and the next call fetches again.
 */
import type { Read } from '../answer'
import { imageBaseUrl } from '@/app/settings'
import { storage } from '@/phone/storage'
import { fields, record, text } from '../answer'
import { rawRequest } from '../request'

const names = (value: unknown): Record<string, string> =>
  Object.fromEntries(Object.entries(fields(value)).map(([code, name]) => [code, text(name)]))
/**
 * Only the counties may be missing or empty; without provinces or cities the reading fails.
 */
const locationMap = record({ province_list: names, city_list: names, county_list: value => value ? names(value) : {} })
/** Names by their codes. */
export type LocationMap = Read<typeof locationMap>

const KEY = 'location_data'

/** Fetched once and then kept on the phone. */
export async function getLocationMap(): Promise<LocationMap> {
  const known = storage.get<LocationMap>(KEY)
  if (known)
    return known
  const fetched = locationMap(await rawRequest({ url: `${imageBaseUrl}/json/location_map.json` }))
  storage.set(KEY, fetched)
  return fetched
}
