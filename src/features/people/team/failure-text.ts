import { refusalText } from '@/core/requests/refusal'

/** "更新失败：分组不存在" */
export const failureText = (text: string, failure: unknown): string => [text, refusalText(failure)].filter(Boolean).join('：')
