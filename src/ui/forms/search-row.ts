/** How high the row with the search field is, in rpx. */
export const SEARCH_ROW = 104
