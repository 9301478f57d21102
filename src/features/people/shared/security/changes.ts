/** What people change after they have proved their phone number. */
export const accountChanges = {
  alterPhone: { name: '换绑手机号', confirmText: '确认换绑' },
  /** Without a number there is nothing to prove. */
  bindPhone: { name: '绑定手机号', confirmText: '确认绑定' },
  alterPwd: { name: '重置密码', confirmText: '确认修改' },
  selfDelete: { name: '确认注销', confirmText: '确认注销' },
}
export type AccountChange = keyof typeof accountChanges

export const CODE_LENGTH = 4
export const codeInput = { inputmode: 'numeric', maxlength: 6, autocomplete: 'one-time-code' } as const

/** What a step of the dialog offers it. */
export interface StepBody {
  isReady: boolean
  /** True when it is done; else the person has read why not. */
  submit: () => Promise<boolean>
}
