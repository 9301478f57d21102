const names: Record<number, string> = { 1: '添加橱窗', 2: '移除橱窗' }

/** The name of an operation on the product window of a WeChat Channels account. */
export const windowOperationName = (operation: number): string => names[operation] ?? ''
