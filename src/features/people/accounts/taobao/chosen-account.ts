/** In storage: the union account whose promotion positions are listed; empty for all. */
export const chosenUnionAccount = 'activeKey'
