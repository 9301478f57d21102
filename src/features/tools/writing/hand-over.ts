import { push } from '@/runtime/navigation'
import { useOpener } from '@/runtime/page'

/** A tool's page opens the next one and tells it what to work on. */
interface HandOver<Payload> { getGenerationPayload: Payload }

/** True when the page opened. */
export async function openWith<Payload>(address: string, payload: Payload): Promise<boolean> {
  const opened = await push(address)
  if (opened.ok)
    opened.page.channel.emit('getGenerationPayload', payload)
  return opened.ok
}

export const onHandOver = <Payload>(receive: (payload: Payload) => void) =>
  useOpener<HandOver<Payload>>().on('getGenerationPayload', receive)
