import type { WaimaiCity } from '../api'
import { defineStore } from 'pinia'
import { listCities } from '../api'

const shortName = (name: string) => name.replace('市', '')

/** The first city whose name is the wanted one, or a longer or shorter form of it. */
export const findWaimaiCityId = (name: string, cities: readonly WaimaiCity[]): string | number =>
  cities.find(city => name && (city.name.includes(name) || name.includes(city.name)))?.city_id ?? ''

const unknown = { city_id: '' as string | number, name: '正在定位...' }

/** The city whose goods are shown, where the phone is, and the cities to choose from; for this run of the app. */
export const useWaimaiLocationStore = defineStore('waiMaiLocationStore', {
  state: () => ({
    currentCity: unknown,
    /** In place of a name it may say why there is none. */
    currentLocationCity: unknown,
    /** The latest first. */
    historyCities: [] as WaimaiCity[],
    hotCities: [] as WaimaiCity[],
    allCities: [] as WaimaiCity[],
  }),
  actions: {
    async loadCities(): Promise<WaimaiCity[]> {
      if (!this.allCities.length) {
        const { all, hot } = await listCities().catch(() => ({ all: [], hot: [] }))
        Object.assign(this, { allCities: all, hotCities: hot })
      }
      return this.allCities
    },
    async setCityByName(name: string) {
      this.currentCity = { name, city_id: findWaimaiCityId(name, await this.loadCities()) }
      return this.currentCity
    },
    chooseCity({ city_id, name }: Pick<WaimaiCity, 'city_id' | 'name'>) {
      this.currentCity = { city_id, name }
      this.historyCities = [{ city_id, name, alias: shortName(name) }, ...this.historyCities.filter(city => city.city_id !== city_id)].slice(0, 10)
    },
  },
})
