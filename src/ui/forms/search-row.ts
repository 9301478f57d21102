/** The height of the row with the search field, in rpx. */
export const SEARCH_ROW = 104
