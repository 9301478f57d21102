import { isNative } from './native'
import { record } from './stand-in'
import { untilBack } from './until-back'

/** A mini-program's page, shown as a card in a WeChat chat. */
export interface ShareCard {
  title: string
  /** The page that the card opens. */
  path: string
  /** Empty: the mini-program's own picture. */
  imageUrl?: string
  summary?: string
  /** The mini-program's original id ("gh_…"). */
  userName?: string
  /** 0: released, 1: test, 2: preview. */
  type?: 0 | 1 | 2
  /** Opened by a WeChat that can't run mini-programs. */
  webUrl?: string
}

/** Rejects when WeChat is missing or the person turns back. */
export async function shareCard(card: ShareCard): Promise<void> {
  if (!isNative)
    return record('shareCard', card)
  const { VelquarinWechat } = await import('./native-plugins')
  await untilBack(VelquarinWechat.shareMiniProgram(card))
}

export interface ShareImage {
  image: Blob
  /** The page that a mini-program offers below the image. */
  entrancePath?: string
}

/** Lets the person choose where the image goes. Rejects when they turn back. */
export async function shareImage({ image, entrancePath }: ShareImage): Promise<void> {
  if (!isNative)
    return record('shareImage', { type: image.type, size: image.size, entrancePath })
  const [{ Share }, { saveFile }] = await Promise.all([import('@capacitor/share'), import('./files')])
  await Share.share({ files: [await saveFile(image, `_shared/image.${image.type.split('/')[1] ?? 'png'}`)] })
}
