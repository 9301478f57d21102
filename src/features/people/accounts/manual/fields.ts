/** What the forms hold: texts, as they were typed. */
export interface ManualForm { id: string, head_img: string, nick_name: string, follower_count: string }

/** The fields that can be changed; fields that are left out keep their values. */
export interface ManualAccountFields { nick_name: string, head_img?: string, follower_count?: number }

export const emptyForm = (head_img = ''): ManualForm => ({ id: '', head_img, nick_name: '', follower_count: '' })

/** What is wrong with a form; nothing when it can be sent. */
export function problemOf({ id, nick_name, follower_count }: ManualForm, needsId: boolean): string {
  if (needsId && !id.trim())
    return '账号不能为空'
  if (!nick_name.trim())
    return '账号名称不能为空'
  return /^\d*$/.test(follower_count.trim()) ? '' : '粉丝数必须是正整数'
}

/** Only what was filled in. */
export const fieldsOf = ({ head_img, nick_name, follower_count }: ManualForm): ManualAccountFields => ({
  nick_name: nick_name.trim(),
  ...head_img && { head_img },
  ...follower_count.trim() && { follower_count: Number(follower_count) },
})
