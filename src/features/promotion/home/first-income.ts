/** Congratulations that were shown in this run of the app. */
export const claims = new Set<string>()
