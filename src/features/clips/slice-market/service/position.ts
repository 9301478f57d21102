/** The customer service for applicants. */
export const KOC_SERVICE_POSITION = '436'
