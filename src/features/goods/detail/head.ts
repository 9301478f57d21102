/** Height in px of the tabs below the page's title. */
export const TABS_HEIGHT = 44
