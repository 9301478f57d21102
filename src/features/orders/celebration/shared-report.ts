import type { Read } from '@/core/requests/answer'
import type { ShareContent } from '@/runtime/page'
import { reactive } from 'vue'
import { record, text } from '@/core/requests/answer'
import { reportSharePicture } from './settings'

const area = '/subpackages/packageForAsyncForDIZE'
export const LANDING = `${area}/other-baodan-share/index`
export const FIRECRACKER = `${area}/baodan-baozhu/index`
export const WISH_TREE = `${area}/baodan-xuyuanshu/index`

/** A shared report of a day's sales, ready to be shown. */
export const readReport = record({ dateText: text, orderSales: text, cName: text, pName: text })
export type Report = Read<typeof readReport>

export const reportCard = (query: string): ShareContent => ({
  title: '我刚刚又爆单啦，点这里沾我的爆单好运～',
  path: `${LANDING}?${query}`,
  imageUrl: reportSharePicture,
})

/** Set when the user was sent to log in during an action: afterwards the page goes on with it. */
export const isGoLogin = reactive({ landing: false, wishTree: false })
