import type { WaimaiCity } from '../api'
import { defineStore } from 'pinia'
import { listCities } from '../api'

/** The first city whose name is the wanted one, or a longer or shorter form of it. */
const findWaimaiCity = (name: string, cities: readonly WaimaiCity[]) =>
  cities.find(city => name && (city.name.includes(name) || name.includes(city.name)))

/** Without a name the city is still unknown; without an id it has no goods. */
const unknown: WaimaiCity = { city_id: '', name: '', alias: '' }
export const NOT_LOCATED: WaimaiCity = { ...unknown, name: '未定位' }

/** The city whose goods are shown, where the phone is, and the cities to choose from; for this run of the app. */
export const useWaimaiLocationStore = defineStore('waiMaiLocationStore', {
  state: () => ({
    currentCity: unknown,
    /** Its name may be a text that says why the city is unknown. */
    currentLocationCity: NOT_LOCATED,
    /** Counts the user's own choices of a city: a position that arrives after one must not replace it. */
    choices: 0,
    /** The latest first. */
    historyCities: [] as WaimaiCity[],
    hotCities: [] as WaimaiCity[],
    allCities: [] as WaimaiCity[],
    hasFailed: false,
  }),
  actions: {
    async loadCities(): Promise<WaimaiCity[]> {
      if (!this.allCities.length) {
        const found = await listCities().catch(() => undefined)
        this.hasFailed = !found
        Object.assign(this, { allCities: found?.all ?? [], hotCities: found?.hot ?? [] })
      }
      return this.allCities
    },
    async cityNamed(name: string): Promise<WaimaiCity> {
      return { city_id: '', alias: name.replace('市', ''), ...findWaimaiCity(name, await this.loadCities()), name }
    },
    /** Finds the current city again when the list of cities was loaded after a failure. */
    async lookUpAgain() {
      const { choices } = this
      const found = await this.cityNamed(this.currentCity.name)
      if (choices === this.choices)
        this.currentCity = found
    },
    chooseCity(city: WaimaiCity) {
      this.choices++
      this.currentCity = city
      this.historyCities = [city, ...this.historyCities.filter(({ city_id }) => city_id !== city.city_id)].slice(0, 10)
    },
  },
})
