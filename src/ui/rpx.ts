/** Converts rpx in styles that are passed as props. Style sheets are converted when the app is built. */
export const withRpx = (style: string): string => style.replace(/(-?(?:\d+\.)?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
