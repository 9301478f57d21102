const names: Record<number, string> = { 1: '添加橱窗', 2: '移除橱窗' }

/** What is done to the product window of a WeChat Channels account. */
export const windowOperationName = (operation: number): string => names[operation] ?? ''
