import type { Goods } from './goods'
import { goods } from './goods'
import { randomOf } from './random'
import { DAY } from './time'

const HOUR = DAY / 24
const began = Date.now()

/** The id of a product's material; 0 for products that sell little, which have none. */
export const materialOf = ({ id, sales }: Goods): number => sales > 500 ? Number(id.slice(-6)) : 0

export interface Material {
  id: number
  product: Goods
  /** The time from which it is available, in ms. */
  opensAt: number
  /** Some materials have pictures and videos, a few only texts. */
  hasPictures: boolean
  hasVideos: boolean
  downloads: number
}

/** The first materials aren't available yet. */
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
