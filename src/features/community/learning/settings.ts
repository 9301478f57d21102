/** Of every share card. */
export const SHARE_TITLE = '学知识、掌项目、提收益'
