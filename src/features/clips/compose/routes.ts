/**
 * Derives the paths of the compose pages from one shared prefix, so moving their folder changes a
 * single constant. JOB_PATH lies below the history folder and TRANSACTIONS_PATH below the points
 * folder, so renaming either parent affects two paths.
 */
const area = '/subpackages/packageForLiveSlice/one-key-compose'

export const HOME_PATH = `${area}/main`
export const CREATE_PATH = `${area}/create/main`
export const MATERIAL_PATH = `${area}/material/main`
export const SUBTITLE_PATH = `${area}/subtitle/main`
export const MUSIC_PATH = `${area}/music/main`
export const APPEARANCE_PATH = `${area}/appearance/main`
export const TEMPLATE_PATH = `${area}/template/main`
export const HISTORY_PATH = `${area}/history/main`
export const JOB_PATH = `${area}/history/detail/main`
export const POINTS_PATH = `${area}/points/main`
export const TRANSACTIONS_PATH = `${area}/points/transactions/main`
export const GUIDE_PATH = `${area}/user-guide/list`
export const ARTICLE_PATH = `${area}/user-guide/detail`
