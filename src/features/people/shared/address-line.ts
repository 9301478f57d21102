import type { ShippingAddress } from '@/core/api/shipping-addresses'

export const addressLine = ({ province, city, district, address }: ShippingAddress): string => province + city + district + address
