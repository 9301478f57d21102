/** The error of a password for 番茄; empty when it is valid. */
export function validateFanqiePassword(password: string): string {
  if (!password)
    return '请输入密码'
  if (!/^[\x21-\x7E]+$/.test(password))
    return '密码只能包含数字、英文和符号'
  if (password.length < 8 || password.length > 30)
    return '密码长度为8-30位'
  const kinds = [/\d/, /[a-z]/i, /[^a-z\d]/i].filter(kind => kind.test(password)).length
  return kinds < 2 ? '密码需包含数字、英文和符号中的至少两种' : ''
}

/** Without characters that look alike. */
const characters = 'abcdefghijkmnpqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ23456789!#%*+-=?@_'

export function randomPassword(): string {
  for (;;) {
    const password = Array.from(crypto.getRandomValues(new Uint32Array(14)), number => characters[number % characters.length]).join('')
    if (!validateFanqiePassword(password))
      return password
  }
}
