/*
 * Supplies Kuaishou's side of an authorisation: its texts, its timing and the two requests that an
 * attempt needs. `fetchCode` gets a link together with its `auth_key` and hands the key out as the
 * token. The same key comes back to `check`, which asks how that attempt is going.
 */
import type { AuthorisationPlatform } from './platform'
import { neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { posterViewBaseUrl } from '@/settings'
import { requestScreenshot } from '@/trade/operator/posters'
import { PlatformId } from '@/trade/platforms/platforms'
import { accountData, goodsSelection, hotRank } from './next-steps'

/** Asks the back end to draw a link as a QR code; returns the picture's address. */
const drawQr = (link: string): Promise<string> => requestScreenshot({
  url: `${posterViewBaseUrl}/link_to_qrcode?link=${encodeURIComponent(link)}`,
  width: 300,
  height: 300,
  scale: 1,
})

export const kuaishou: AuthorisationPlatform = {
  id: PlatformId.KUAISHOU,
  key: 'kuaishou',
  lifetime: 60,
  asks: 'every-second',
  keepsMode: true,
  closesWithOwner: false,
  tabs: { qr: '扫码授权', link: '链接登录授权' },
  hints: {
    qr: '打开对应应用，扫码成功后点击允许按钮完成授权',
    link: '点击下方按钮复制链接并使用浏览器打开，成功登录账号完成授权',
  },
  benefits: ['1.同步快手账号基础信息', '2.获取快分销推广订单数据'],
  notices: ['近90天订单正在同步中', '完成会通过velquarin服务号进行通知~'],
  banner: goodsSelection(PlatformId.KUAISHOU, 'kuaishou'),
  cards: [accountData(PlatformId.KUAISHOU), hotRank('/subpackages/packageForKsZevo/hot-selling-list/main')],
  groupText: '扫码添加客服，加入快手选品带货交流群',

  async fetchCode(mode) {
    const { url, auth_key } = await requestV3({
      url: '/api/kuaishou_account/v1/authorize/get_url',
      payload: { source: 1, type: mode === 'qr' ? 1 : 2 },
      read: record({ url: neededText, auth_key: neededText }),
    })
    // For a QR code the link is drawn first, so `address` is the picture's. A failed drawing
    // rejects the whole call, although the back end has already given out a key.
    return { token: auth_key, address: mode === 'qr' ? await drawQr(url) : url }
  },

  async check(auth_key) {
    const { result, kuaishou_nickname: name } = await requestV3({
      url: '/api/kuaishou_account/v1/authorize/get_result',
      payload: { auth_key },
      read: record({ result: number, kuaishou_nickname: text }),
    })
    // 1 and 2 end the attempt. Another number, such as 0, gives undefined, so the caller keeps
    // asking.
    return result === 1 ? { is: 'authorised', name } : result === 2 ? { is: 'refused', name } : undefined
  },
}
