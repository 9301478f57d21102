/**
 * Paths of the three pages, with the leading slash that the page map's keys lack.
 */
const area = '/subpackages/packageForAiCommerce'

export const LANDING_PATH = `${area}/landing/main`
export const APPLY_PATH = `${area}/apply-authorization/main`
export const BIND_PATH = `${area}/coop-bind/main`
