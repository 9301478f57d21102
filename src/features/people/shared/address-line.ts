/*
 * Joins the four parts, largest area first, without separators.
 */
import type { ShippingAddress } from '@/trade/people/shipping-addresses'

export const addressLine = ({ province, city, district, address }: ShippingAddress): string => province + city + district + address
