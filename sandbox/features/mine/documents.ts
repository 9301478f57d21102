/*
 * Publishes legal texts and help pages as plain HTML. Documents under a name and pages with a
 * fixed address are merged into one table, from which each entry becomes an open GET endpoint. The
 * HTML is built by pageOf when a request comes in.
 */
import type { Answers } from '../../answers'
import privacyPolicy from '../../../src/features/people/login/texts/privacy-policy.txt?raw'
import userAgreement from '../../../src/features/people/login/texts/user-agreement.txt?raw'
import { open } from '../../answers'

const dates = '更新日期：2026年12月1日\n生效日期：2026年12月1日\n'

type Document = [title: string, text: string]
/** The documents that the operator publishes on the web; a line with a Chinese number is a heading. */
const documents: Record<string, Document> = {
  'user-agreement': ['用户协议', userAgreement],
  'privacy-policy': ['隐私政策', privacyPolicy],
  'wallet-xy2': ['自由职业者服务协议', `${dates}一、服务内容
您以自由职业者身份推广商品，我们按平台结算结果向您支付推广收益。
二、收益与税费
提现时依法代扣税费，到账金额以提现页面显示为准。
三、身份信息
您应提供本人真实的姓名、身份证件和收款账号，不得代他人收款。`],
  'wallet-qyxy': ['经营服务合作协议', `${dates}一、合作内容
贵司推广商品所得的收益，由我们按平台结算结果支付至贵司的对公账户或指定账户。
二、开票与结算
贵司应按提现金额开具合规发票，发票审核通过后付款。
三、授权
贵司确认，操作提现的人员已获得贵司授权。`],
  'activity-video-seeding-hzgz': ['短视频种草合作规则', `${dates}一、报名
每个抖音账号对同一任务只能报名一次，名额报满即止。
二、发布
请在任务截止前发布原创视频，并保留至少30天。
三、结算
视频审核通过后，奖励在任务结束后结算。删除视频、刷量或盗用素材的，不予结算。`],
}

/** Pages with an address of their own; the plugin must know it, too. */
const pagesByAddress: Record<string, Document> = {
  '/integration-center-rlues': ['金币规则', `一、获得金币
每日签到、完成金币任务、推广商品出单，都可以获得金币。
二、预估金币
出单获得的金币在订单结算后入账，入账前计为预估金币，暂不可用。
三、使用金币
金币可以在金币商城兑换商品，也可以参加金币抽奖。100金币约等于1元。`],
  '/help/follow': ['如何关注velquarin服务号', `一、打开微信
在微信顶部搜索“velquarin”，选择服务号。
二、关注
点击“关注公众号”，即可接收商品升佣、订单和金币提醒。`],
  '/slice-document': ['切片须知', `一、授权
申请并获得达人授权后，才能发布该达人的直播切片。
二、发布
请使用已授权的账号发布，并挂上切片对应的商品。
三、结算
订单结算后，收益按授权时约定的比例计算。`],
}

/**
 * Turns plain text into a page, line by line. Text between a pair of "__" or "**" becomes bold;
 * the closing mark must equal the opening one. A line such as "二、关注" becomes a heading, and "十一、"
 * would too, since several numerals may precede the mark; other lines become paragraphs, blank
 * ones included.
 */
const pageOf = (title: string, text: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0 auto; padding: 20px; max-width: 640px; color: #4e545d; font: 15px/1.7 system-ui, sans-serif }
  h1, h2 { color: #1f2329 }
  h1 { font-size: 20px }
  h2 { margin: 20px 0 4px; font-size: 16px }
  p { margin: 0 0 8px }
</style>
<h1>${title}</h1>
${text.replace(/(__|\*\*)(.+?)\1/g, '<b>$2</b>').trim().split('\n').map(line => /^[一二三四五六七八九十]+、/.test(line) ? `<h2>${line}</h2>` : `<p>${line}</p>`).join('\n')}`

/**
 * Named documents get an address built from their key, so "privacy-policy" is served at
 * /velquarin-app-docs/privacy-policy.html. Renaming a key changes the public address.
 */
const addresses = { ...pagesByAddress, ...Object.fromEntries(Object.entries(documents).map(([name, document]) => [`/velquarin-app-docs/${name}.html`, document])) }
/**
 * The Response is made inside the handler because its body can be read only once; a shared one
 * would fail on the second request.
 */
const pages: Answers = Object.fromEntries(Object.entries(addresses).map(([address, document]) => [
  `GET ${address}`,
  open(() => new Response(pageOf(...document), { headers: { 'content-type': 'text/html; charset=utf-8' } })),
]))

export default pages
