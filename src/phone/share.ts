import { hasStandIn, isNative } from './native'
import { record } from './stand-in'
import { untilBack } from './until-back'

/** A mini-program's page, shown as a card in a WeChat chat. */
export interface ShareCard {
  title: string
  /** The page that the card opens. */
  path: string
  /** If empty, the mini-program's own picture is used. */
  imageUrl?: string
  summary?: string
  /** The mini-program's original id ("gh_…"). */
  userName?: string
  /** 0: released, 1: test, 2: preview. */
  type?: 0 | 1 | 2
  /** The page that opens when the user's WeChat can't run mini-programs. */
  webUrl?: string
}

const ICON = '/static/app/icon.svg'
/** 120 kB; base64 writes three bytes as four characters. */
const LARGEST_PICTURE = 122_880 * 4 / 3

/** WeChat requires a picture, and can't load the app's own ones by address. */
async function cardPicture(url = ''): Promise<string> {
  const tooLate = new Promise<never>((_, giveUp) => setTimeout(() => giveUp(new Error('timeout')), 5000))
  const drawn = await Promise.race([drawCard(url || ICON), tooLate]).catch(() => '')
  return drawn && drawn.length <= LARGEST_PICTURE ? drawn : drawCard(ICON)
}

async function drawCard(url: string): Promise<string> {
  const { loadDrawable } = await import('./media')
  const picture = await loadDrawable(url)
  const [width, height] = [300, 240]
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff' // JPEG has no transparency
  context.fillRect(0, 0, width, height)
  const scale = Math.max(width / picture.width, height / picture.height)
  context.drawImage(picture, (width - picture.width * scale) / 2, (height - picture.height * scale) / 2, picture.width * scale, picture.height * scale)
  return canvas.toDataURL('image/jpeg', 0.7)
}

/** Rejects when WeChat is missing or the user cancels. */
export async function shareCard(card: ShareCard): Promise<void> {
  if (hasStandIn)
    return record('shareCard', card)
  const { title, summary = '', path, userName, type, webUrl, imageUrl } = card
  const [{ askWechat }, picture] = await Promise.all([import('./wechat-plugin'), cardPicture(imageUrl)])
  await untilBack(askWechat(wechat => wechat.share({
    type: 'miniprogram',
    scene: 0,
    title,
    description: summary,
    imageUrl: picture,
    miniProgramUsername: userName,
    miniProgramPath: path,
    miniProgramType: type,
    miniProgramWebPageUrl: webUrl,
  })))
}

export interface ShareImage {
  image: Blob
  /** The mini-program page that is linked below the image. */
  entrancePath?: string
}

/** The user chooses where to share the image; rejects when they cancel. A browser downloads it. */
export async function shareImage({ image, entrancePath }: ShareImage): Promise<void> {
  if (hasStandIn)
    return record('shareImage', { type: image.type, size: image.size, entrancePath })
  const [{ Share }, { saveFile, saveInBrowser }] = await Promise.all([import('@capacitor/share'), import('./files')])
  const name = `image.${image.type.split('/')[1] ?? 'png'}`
  if (!isNative)
    return saveInBrowser(image, name)
  await Share.share({ files: [await saveFile(image, `_shared/${name}`)] })
}
