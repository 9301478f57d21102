/** The storage key of a link's options for the orders tab, which may not exist yet. */
export const orderOptionsKey = 'index-page-options-from-config-link'
