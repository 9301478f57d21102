/** The changes that need a confirmed phone number. */
export const accountChanges = {
  alterPhone: { name: '换绑手机号', confirmText: '确认换绑' },
  /** The exception: there is no number to confirm yet. */
  bindPhone: { name: '绑定手机号', confirmText: '确认绑定' },
  alterPwd: { name: '重置密码', confirmText: '确认修改' },
  selfDelete: { name: '确认注销', confirmText: '确认注销' },
}
export type AccountChange = keyof typeof accountChanges

export const CODE_LENGTH = 4
export const codeInput = { inputmode: 'numeric', maxlength: 6, autocomplete: 'one-time-code' } as const

/** What each step exposes to the dialog. */
export interface StepBody {
  isReady: boolean
  /** True when it succeeded; otherwise the user has seen the reason. */
  submit: () => Promise<boolean>
}
