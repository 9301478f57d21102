import type { CapacitorWechatPlugin } from '@capgo/capacitor-wechat'
import { CapacitorWechat } from '@capgo/capacitor-wechat'

type Reason = 'missing' | 'refused' | 'failed'

export class WechatFailure extends Error {
  override name = 'WechatFailure'

  /** `reason`: WeChat isn't installed, the user cancelled, or anything else. */
  constructor(readonly reason: Reason, message: string) {
    super(message)
  }
}

/** The plugin's error codes differ between the two systems, so its messages are compared. */
const reasons: [Reason, RegExp][] = [
  ['missing', /not installed/i],
  ['refused', /cancelled|denied/i],
]

export async function askWechat<T>(ask: (wechat: CapacitorWechatPlugin) => Promise<T>): Promise<T> {
  try {
    return await ask(CapacitorWechat)
  }
  catch (failure) {
    const { message } = failure as Error
    throw new WechatFailure(reasons.find(([, words]) => words.test(message))?.[0] ?? 'failed', message)
  }
}
