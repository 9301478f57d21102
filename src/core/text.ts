/** A mainland mobile number. */
export const isMobilePhone = (text = ''): boolean => /^1[3-9]\d{9}$/.test(text)
