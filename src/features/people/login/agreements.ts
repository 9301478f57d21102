/** 1: the privacy policy, 2: the user agreement. */
export type AgreementType = 1 | 2

interface Agreement {
  title: string
  load: () => Promise<{ default: string }>
}

/**
 * With `?raw` the text arrives as a string in `default`, and only once `load` is called.
 */
export const agreements: Record<AgreementType, Agreement> = {
  1: { title: '隐私政策', load: () => import('./texts/privacy-policy.txt?raw') },
  2: { title: '用户协议', load: () => import('./texts/user-agreement.txt?raw') },
}
