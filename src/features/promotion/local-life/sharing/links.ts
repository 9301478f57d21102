import type { WaimaiMaterial } from '../api'
import { promoteEle, promoteMeituan, Waimai } from '../api'

/** A shared activity: the link itself, and the text around it. */
export interface ActivityLink { link: string, text: string }

const UNSUPPORTED = '当前物料不支持此链接类型'
/** In order of preference: a short link, a group command, a long link. */
const kinds = [{ type: 2, prefix: '【推广链接】' }, { type: 5, prefix: '【团口令】' }, { type: 1, prefix: '【推广链接】' }]

export function meituanLink(offers: readonly { link_type: number, result: string }[]): ActivityLink | undefined {
  for (const { type, prefix } of kinds) {
    const link = offers.find(({ link_type, result }) => link_type === type && result && result !== UNSUPPORTED)?.result
    if (link)
      return { link, text: prefix + link }
  }
}

interface EleOffer { wx_promotion?: { h5_short_link?: string, wx_app_id?: string, wx_path?: string }, taobao_word?: string }
/** Undefined when the text can't be read as an offer. */
export function readEleOffer(result: string): EleOffer | undefined {
  try {
    const offer: unknown = result && JSON.parse(result)
    return typeof offer === 'object' && offer ? offer : undefined
  }
  catch {
    return undefined
  }
}
export function eleLink({ wx_promotion, taobao_word }: EleOffer = {}): ActivityLink | undefined {
  if (wx_promotion?.h5_short_link) {
    const link = `https://${wx_promotion.h5_short_link}`
    return { link, text: `【推广链接】${link}` }
  }
  return taobao_word ? { link: taobao_word, text: `【淘口令】${taobao_word}` } : undefined
}

export const linkOf = async ({ platform, material_id = '' }: WaimaiMaterial) => platform === Waimai.MEITUAN
  ? meituanLink((await promoteMeituan({ id: String(material_id), promote_type: 2, link_type_list: [1, 2, 5] })).list)
  : eleLink(readEleOffer(await promoteEle(material_id)))
