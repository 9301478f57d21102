/** Where a link leaves what it asks of the orders tab, which may not be there yet. */
export const orderOptionsKey = 'index-page-options-from-config-link'
