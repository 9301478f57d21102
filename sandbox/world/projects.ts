/*
 * Makes the fixed list of promotion projects from their index, with seeded draws for the counts
 * and prices, so that it is the same in each run.
 */
import { randomOf } from './random'

/**
 * Only the first category has a gameplay picture.
 */
export const projectCategories = ['小说推广', '短剧推广', '知乎推广', '拉新任务'].map((project_type_name, index) => ({ project_type_id: index + 1, project_type_name, gameplay_image: index ? '' : '/images/promotion/gameplay.png' }))
export const projectNames = ['锦书小说', '晚灯短剧', '问答故事会', '山海听书', '星火写作', '知味阅读', '夜航剧场', '青禾小说']

/** The projects that promoters can work on. */
export const projects = Array.from({ length: 44 }, (_, index) => {
  // Name, price text and category repeat in cycles: index 11 gives id 512, the fourth name with
  // "11" added to keep it unique, and category 4.
  const random = randomOf(`project ${index}`)
  return {
    project_id: 501 + index,
    name: `${projectNames[index % projectNames.length]}${index < projectNames.length ? '' : index}`,
    icon: `/images/shop/project-${index}.png`,
    short_desc: '发一条视频，用户搜索关键词即可结算',
    price_text: ['¥8.8/单', '分成 30%', '12.5元起', '按付费分佣'][index % 4]!,
    project_kind: index % 4 === 3 ? 1 : 2,
    project_available: index % 9 !== 8,
    application_count: random.between(40, 9000),
    max_price: random.between(200, 5000),
    max_individual_income: index % 3 ? String(random.between(90_000, 3_000_000)) : '0',
    category: projectCategories[index % projectCategories.length]!.project_type_id,
  }
})
