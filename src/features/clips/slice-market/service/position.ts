/** The customer service of those who apply as slicers. */
export const KOC_SERVICE_POSITION = '436'
