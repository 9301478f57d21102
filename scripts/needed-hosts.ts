/** An installed app has no address of its own to ask in place of these; see .env.example. */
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

/** Says what an installed app would ask in vain. */
export function warnOfHosts(env: Record<string, string | undefined>): void {
  const empty = neededHosts.filter(name => !env[name])
  const plain = Object.keys(env).filter(name => name.startsWith('VITE_') && /^http:/i.test(env[name]!))
  if (empty.length)
    console.warn(`\nThese hosts are empty, so the installed app can't reach them: ${empty.join(', ')}. See .env.example.`)
  if (plain.length)
    console.warn(`\nThese begin with http://, which the installed app can't reach; it needs https://: ${plain.join(', ')}.`)
}
