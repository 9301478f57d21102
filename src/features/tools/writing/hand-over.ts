import { push } from '@/runtime/navigation'
import { useOpener } from '@/runtime/page'

/** A tool's page opens the next one and tells it what to work on. */
interface HandOver<Payload> {
  getGenerationPayload: Payload
  /** It is done, and seen: what was handed over isn't needed any more. */
  written: void
}

/** True when the page opened. */
export async function openWith<Payload>(address: string, payload: Payload, onWritten = () => {}): Promise<boolean> {
  const opened = await push<HandOver<Payload>>(address, { on: { written: onWritten } })
  if (opened.ok)
    opened.page.channel.emit('getGenerationPayload', payload)
  return opened.ok
}

/** Gives what tells the page before that the work is done. */
export function onHandOver<Payload>(receive: (payload: Payload) => void): () => void {
  const opener = useOpener<HandOver<Payload>>()
  opener.on('getGenerationPayload', receive)
  return () => opener.emit('written')
}
