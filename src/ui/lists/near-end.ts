/** Whether a scroll inside a sheet has come close to the last row: time for the next page. */
export function isNearEnd({ target }: Event): boolean {
  const { scrollHeight, scrollTop, clientHeight } = target as HTMLElement
  return scrollHeight - scrollTop - clientHeight < 200
}
