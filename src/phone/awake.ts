interface Lock { release: () => Promise<void> }
const { wakeLock } = navigator as { wakeLock?: { request: (type: 'screen') => Promise<Lock> } }

let lock: Promise<Lock | undefined> | undefined

/** Keeps the screen on, if the web view supports that. Never rejects. */
export function keepScreenAwake(isWanted: boolean): void {
  if (isWanted)
    lock ??= wakeLock?.request('screen').catch(() => undefined)
  else
    void lock?.then(held => held?.release()).catch(() => {})
  if (!isWanted)
    lock = undefined
}
