/** The installed app needs these hosts, as it has no server of its own; see .env.example. */
export const neededHosts = [
  'VITE_API_V2_BASE',
  'VITE_API_V3_BASE',
  'VITE_LEGACY_API_BASE',
  'VITE_MERCHANT_API_BASE',
  'VITE_IMAGE_BASE_URL',
  'VITE_H5_PAGE_BASE_URL',
  'VITE_POSTER_VIEW_BASE_URL',
  'VITE_GEOCODER_URL',
]

/** Warns about hosts that an installed app can't reach. */
export function warnOfHosts(env: Record<string, string | undefined>): void {
  const empty = neededHosts.filter(name => !env[name])
  const plain = Object.keys(env).filter(name => name.startsWith('VITE_') && /^http:/i.test(env[name]!))
  if (empty.length)
    console.warn(`\nThese hosts are empty, so the installed app can't reach them: ${empty.join(', ')}. See .env.example.`)
  if (plain.length)
    console.warn(`\nThese begin with http://, which the installed app can't reach; it needs https://: ${plain.join(', ')}.`)
}
