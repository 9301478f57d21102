import type { MiniProgramReturn } from './lifecycle'
import { expectReturn, onForeground } from './lifecycle'
import { hasStandIn } from './native'
import { phoneSetup, record } from './stand-in'
import { untilBack, untilGone } from './until-back'

export interface MiniProgram {
  /** The mini-program's original id ("gh_…"). */
  userName: string
  path: string
  /** 0: released, 1: test, 2: preview. */
  type: 0 | 1 | 2
  /** Not supported by the installed app. */
  extraData?: Record<string, unknown>
  /** The page that opens when the user's WeChat can't run mini-programs. */
  webUrl?: string
}

export async function isWechatInstalled(): Promise<boolean> {
  if (hasStandIn)
    return phoneSetup().wechat.installed
  const { askWechat } = await import('./wechat-plugin')
  return (await askWechat(wechat => wechat.isInstalled()).catch(() => ({ installed: false }))).installed
}

/** A code that the back end exchanges for the user's WeChat identity. Rejects when WeChat or the user refuses. */
export async function getWechatCode(): Promise<string> {
  const code = await untilBack(askForCode())
  if (!code)
    throw new Error('login refused')
  return code
}

async function askForCode(): Promise<string> {
  if (hasStandIn)
    return phoneSetup().wechat.code ?? new Promise(() => {})
  const { askWechat } = await import('./wechat-plugin')
  return (await askWechat(wechat => wechat.auth({ scope: 'snsapi_userinfo' }))).code
}

/** The data that a mini-program's button sends to the app, as JSON. */
function readExtraData(text: string): Record<string, unknown> {
  try {
    return new Object(JSON.parse(text)) as Record<string, unknown>
  }
  catch {
    return {}
  }
}

/** Resolves when WeChat is open. */
export async function launchMiniProgram(target: MiniProgram): Promise<void> {
  if (hasStandIn)
    return record('launchMiniProgram', target)
  const { userName, path, type } = target
  const { askWechat } = await import('./wechat-plugin')
  const answer = askWechat(wechat => wechat.openMiniProgram({ username: userName, path, type }))
  expectReturn(answer.then(({ extMsg }) => extMsg ? { appId: userName, extraData: readExtraData(extMsg) } : undefined, () => undefined))
  await untilGone(answer)
}

export const onMiniProgramReturn = (listener: (referrerInfo: MiniProgramReturn) => void) =>
  onForeground(referrerInfo => referrerInfo && listener(referrerInfo))
