/** Of the tabs below the page's title, in px. */
export const TABS_HEIGHT = 44
