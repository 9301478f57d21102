/**
 * Holds the addresses of the slice market's pages and of the wallet, and adds queries to them. The
 * market's pages share one prefix, so moving the subpackage means changing this line; the wallet
 * lies outside it.
 */
const area = '/subpackages/packageForLiveSlice'

export const MARKET_PATH = `${area}/talent-market/main`
export const APPLY_PATH = `${area}/apply-authorization/main`
export const APPLY_ENTRY_PATH = `${area}/apply-entry/main`
export const PROGRESS_PATH = `${area}/apply-progress/main`
export const BIND_PATH = `${area}/ip-bind/main`
export const FOUR_PIECE_PATH = `${area}/koc-four-piece/main`
export const FOUR_PIECE_HELP_PATH = `${area}/koc-four-piece-faq/main`
export const FAQ_PATH = `${area}/faq/detail`
export const CAMP_PATH = `${area}/newbie-training-camp/main`
export const SCREENSHOT_HELP_PATH = `${area}/live-slice-helper/main`
export const COMPOSE_PATH = `${area}/one-key-compose/main`
export const DOWNLOADS_PATH = `${area}/material-download-list/main`
export const PREVIEW_PATH = `${area}/ip-product-preview/main`

export const MY_WALLET_PATH = '/subpackages/packageForWallet/my-wallet/main'

/** A route with its query; empty values are left out. */
export function withQuery(path: string, query: Record<string, string | number | undefined>): string {
  // A 0 is kept, as just undefined and the empty string are dropped: { id: 0, word: '' } becomes
  // ?id=0. Values are encoded, names are not.
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
  return pairs.length ? `${path}?${pairs.join('&')}` : path
}
