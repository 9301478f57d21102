/*
 * Maps page paths to their components. Each is imported only when its function is called, which
 * keeps it out of the initial load.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForAsyncForDIZE'

export default {
  [`${area}/other-baodan-share/index`]: () => import('./OtherBaodanSharePage.vue'),
  [`${area}/baodan-baozhu/index`]: () => import('./firecracker/BaodanBaozhuPage.vue'),
  [`${area}/baodan-xuyuanshu/index`]: () => import('./wish-tree/BaodanXuyuanshuPage.vue'),
} satisfies PageMap
