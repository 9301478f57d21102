/** A downloaded package; the next start installs it. */
export const packageKey = 'WGTFilePath'
/** The app's version at the time of the download. If a store has updated the app since, the package is too old. */
export const packageTakerKey = 'WGTTakenBy'
/** True until the update check and its page are finished; the orders tab's popups wait for that. */
export const awaitUpdateKey = 'app-await-update-modal'
