/** The back end's sort orders for posts. */
const mixed = { label: '综合', sort_type: 3 }
const latest = { label: '最新', sort_type: 2 }
const hottest = { label: '最热', sort_type: 1 }
const featured = { label: '精选', sort_type: 4 }

export const feedSorts = [mixed, latest, hottest, featured]
export const topicSorts = [latest, hottest]
