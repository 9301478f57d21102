import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForAccountList'

export default {
  [`${area}/main/main`]: () => import('./manage/AccountManagePage.vue'),
} satisfies PageMap
