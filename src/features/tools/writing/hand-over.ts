import { push } from '@/runtime/navigation'
import { useOpener } from '@/runtime/page'

/** The events between a tool's page and the next one, which does the work. */
interface HandOver<Payload> {
  getGenerationPayload: Payload
  /** The text is written, so the first page can clear its input. */
  written: void
}

/** True when the page opened. */
export async function openWith<Payload>(address: string, payload: Payload, onWritten = () => {}): Promise<boolean> {
  const opened = await push<HandOver<Payload>>(address, { on: { written: onWritten } })
  if (opened.ok)
    opened.page.channel.emit('getGenerationPayload', payload)
  return opened.ok
}

/** Returns a function that tells the page before that the work is done. */
export function onHandOver<Payload>(receive: (payload: Payload) => void): () => void {
  const opener = useOpener<HandOver<Payload>>()
  opener.on('getGenerationPayload', receive)
  return () => opener.emit('written')
}
