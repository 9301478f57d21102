import type { Goods } from './goods'
import { goods } from './goods'
import { randomOf } from './random'
import { DAY } from './time'

const HOUR = DAY / 24
const began = Date.now()

/** Half of what sells has a material; 0 for the others. */
export const materialOf = ({ id, sales }: Goods): number => sales > 500 ? Number(id.slice(-6)) : 0

export interface Material {
  id: number
  product: Goods
  /** When it can be had, in ms. */
  opensAt: number
  /** Some have pictures beside their videos, few have nothing but texts. */
  hasPictures: boolean
  hasVideos: boolean
  downloads: number
}

/** The first ones are yet to open. */
const opensIn = [20 * 60 * 1000, 3 * HOUR, 101 * HOUR, 0, -HOUR, -5 * HOUR]

export const materials: Material[] = goods.filter(materialOf).map((product, index) => {
  const random = randomOf(`material ${product.id}`)
  return {
    id: materialOf(product),
    product,
    opensAt: began + (opensIn[index] ?? -index * 7 * HOUR),
    hasPictures: random.chance(0.6),
    hasVideos: random.chance(0.95),
    downloads: random.chance(0.1) ? 0 : random.between(3, 4000),
  }
})
