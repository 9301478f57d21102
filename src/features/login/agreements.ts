/** 1: the privacy policy, 2: the user agreement. */
export type AgreementType = 1 | 2

interface Agreement {
  title: string
  /** As the documents are named inside a sentence. */
  link: string
  /** As the dialog that asks for consent names them. */
  dialogLink: string
  load: () => Promise<{ default: string }>
}

export const agreements: Record<AgreementType, Agreement> = {
  1: { title: '隐私政策', link: '《隐私政策》', dialogLink: '《隐私政策》', load: () => import('./texts/privacy-policy.txt?raw') },
  2: { title: '用户协议', link: '《用户协议》', dialogLink: '《用户服务协议》', load: () => import('./texts/user-agreement.txt?raw') },
}
