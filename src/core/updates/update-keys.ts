/** A downloaded package; the next start installs it. */
export const packageKey = 'WGTFilePath'
/** The version of the app that downloaded it: a store may have brought a newer one since. */
export const packageTakerKey = 'WGTTakenBy'
/** True until the check, and any page that it opened, is over; the orders tab's popups wait for it. */
export const awaitUpdateKey = 'app-await-update-modal'
