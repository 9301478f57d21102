/** Without these an app asks the address that it came from, which an installed one doesn't have; see .env.example. */
const neededHosts = [
  'VITE_API_V2_BASE',
  'VITE_API_V3_BASE',
  'VITE_LEGACY_API_BASE',
  'VITE_MERCHANT_API_BASE',
  'VITE_IMAGE_BASE_URL',
  'VITE_H5_PAGE_BASE_URL',
  'VITE_POSTER_VIEW_BASE_URL',
]

export const lackingHosts = (env: Record<string, string | undefined>): string[] => neededHosts.filter(name => !env[name])
