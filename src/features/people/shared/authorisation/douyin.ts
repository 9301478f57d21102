/*
 * Describes to the shared popup how a Douyin account is linked. `fetchCode` gets a token with a QR
 * picture or a link, and `check` later asks with that token how the authorisation went. Both go
 * through `ask`, which reads the data only from an accepted answer. The two modes use separate
 * paths and judge their answers differently, so a token has to be checked in the mode it was
 * fetched for.
 */
import type { AuthorisationPlatform, Code, Mode, Verdict } from './platform'
import type { Reader } from '@/core/requests/answer'
import { MalformedAnswer, neededText, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { isAccepted } from '@/core/requests/refusal'
import { rawRequest, withCommonHeaders } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'
import { openShowcaseManagement } from '@/trade/showcases/showcase-routes'
import { fixedV3ApiBase } from '../account-settings'
import { accountData, goodsSelection, hotRank } from './next-steps'

/** These four answer like v2, though their paths look like v3. */
async function ask<T>(method: 'GET' | 'POST', path: string, payload: object, data: Reader<T>) {
  const body = await rawRequest({
    url: `${fixedV3ApiBase}/api/douyin_account/v1/auth/${path}`,
    method,
    payload,
    // This host may differ from the app's others, so the headers are added here.
    header: withCommonHeaders(),
    ignoreDefaultErrorToast: true,
    hasCode: true,
  })
  // The code is read alone first: a refusal may come without proper data, and reading that would
  // throw and hide the code.
  const answer = record({ code: number })(body)
  return { ...answer, data: isAccepted(answer) ? record({ data })(body).data : undefined }
}

const pictureData: Reader<string> = (value) => {
  // At least one character must follow the comma, so an empty picture counts as a malformed answer
  // and not as a code.
  if (!/^data:image\/\w+;base64,./.test(text(value)))
    throw new MalformedAnswer('no picture')
  return text(value)
}

async function fetchCode(mode: Mode): Promise<Code> {
  // A missing `state` fails the reading in both modes, as nothing could be checked without it.
  const { data } = mode === 'qr'
    ? await ask('POST', 'open_auth_qr', { source: 17 }, record({ state: neededText, qrcode_image: pictureData }))
    : await ask('POST', 'open_auth_connect', {}, record({ state: neededText, url: neededText }))
  // A refused request has no data; throwing turns it into a failure like any other.
  if (!data)
    throw new Error('no code')
  return { token: data.state, address: 'url' in data ? data.url : data.qrcode_image }
}

async function checkQr(state: string): Promise<Verdict | undefined> {
  // An accepted answer may have no data, which gives no verdict, or only some of the fields.
  const answer = await ask('GET', 'open_auth_status', { state }, optional(patchOf({ auth_status: number, nick_name: text })))
  const { data } = answer
  if (!isAccepted(answer))
    return { is: 'refused', name: '账号' }
  if (!data)
    return undefined
  const { auth_status, nick_name: name = '' } = data
  if (auth_status === 1)
    return { is: 'authorised', name }
  // Status 2 is a refusal at the second step. Other values, such as 0 or a missing status, are
  // `unclear`, which differs from having no verdict.
  return auth_status === 2 ? { is: 'refused', name, reason: '抖音授权第二步未同意' } : { is: 'unclear' }
}

async function checkLink(state: string): Promise<Verdict | undefined> {
  const answer = await ask('GET', 'open_auth_connect_status', { state }, value => value ?? undefined)
  if (!isAccepted(answer))
    return { is: 'dead' }
  // Just the presence of data counts: `{}` means linked, while null becomes undefined and gives no
  // verdict. The account's name isn't known this way.
  return answer.data === undefined ? undefined : { is: 'linked' }
}

export const douyin: AuthorisationPlatform = {
  id: PlatformId.DOUYIN,
  key: 'douyin',
  lifetime: 180,
  asks: 'after-answer',
  keepsMode: false,
  closesWithOwner: true,
  tabs: { qr: '二维码授权', link: '手机号登录授权' },
  hints: {
    qr: '打开对应应用，扫码成功后点击同意按钮完成授权',
    link: '点击下方按钮复制链接并使用浏览器打开，成功登录账号完成授权',
  },
  benefits: ['同步账号基础信息及查看账号运营数据', '获取联盟售卖订单数据', '获得选品权限：免费领样、添加橱窗等'],
  notices: ['账号信息正在同步中', '近90天订单正在同步中', '商品分析正在生成中', '完成会通过velquarin服务号进行通知~'],
  banner: {
    event: 'shopwindowIncrease',
    title: '橱窗商品一键升佣',
    lines: ['同样的商品，赚更高的佣金'],
    path: '/subpackages/packageForWorkBox/shopwindow-increase/main',
    open: () => openShowcaseManagement({}),
  },
  cards: [
    accountData(PlatformId.DOUYIN),
    hotRank('/subpackages/packageForRank/business/main'),
    goodsSelection(PlatformId.DOUYIN, 'douyin'),
  ],
  groupText: '扫码添加客服，加入选品带货交流群',
  fetchCode,
  check: (token, mode) => mode === 'qr' ? checkQr(token) : checkLink(token),
}
