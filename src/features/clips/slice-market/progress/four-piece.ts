import type { KocApplicationDetail, KocFourPieceMaterial } from '../applications/koc-application'
import { copyAndSay } from '@/core/sharing/copy'
import { openDocument } from '@/phone/documents'
import { download } from '@/phone/files'
import { KocMaterialLinkType, KocReviewResult, KocReviewType, reviewReason, KocApplicationState as State } from '../applications/koc-application'

/** Why the last change was refused; empty when it wasn't. */
export function fourPieceRejection({ application, latest_reviews = [] }: KocApplicationDetail): string {
  const review = latest_reviews.findLast(({ type, result }) => type === KocReviewType.FOUR_PIECE && result === KocReviewResult.REJECTED)
  return review && application?.state === State.FOUR_PIECE_EDIT ? reviewReason(review) : ''
}

export const isSheet = ({ link_type }: KocFourPieceMaterial): boolean => link_type === KocMaterialLinkType.EXCEL
export const isOpenable = (material: KocFourPieceMaterial): boolean =>
  isSheet(material) && /^https?:\/\/.*\.xlsx?(?:[?#]|$)/i.test(material.material_url ?? '')

/** Opens the template, or copies its address when the phone can't open it. */
export async function openMaterial(material: KocFourPieceMaterial): Promise<void> {
  const { material_url: url = '' } = material
  try {
    if (isOpenable(material))
      return await openDocument(await download({ url }), `template.${/\.xlsx/i.test(url) ? 'xlsx' : 'xls'}`)
  }
  catch {
    // The user can still open it in a browser.
  }
  await copyAndSay(url, '链接已复制，请使用浏览器打开')
}
