/*
 * Runs `download` against a stubbed `fetch`: under fake timers, a server that falls silent must
 * make it fail after a minute without data, and a page of text must make it fail by its content
 * type.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { download } from './files'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const SECONDS = 1000
/** A server that sends one letter after each of these pauses, and then nothing more. */
function serve(...silences: number[]) {
  vi.stubGlobal('fetch', (_url: string, { signal }: RequestInit) => new Promise((resolve, reject) => {
    const answer = new Response(new ReadableStream({
      start(stream) {
        // Until the first letter, `download` waits for `fetch`, afterwards for the body. The abort
        // has to end whichever of the two is pending.
        signal!.addEventListener('abort', () => {
          reject(new Error('aborted'))
          stream.error(new Error('aborted'))
        })
        let at = 0
        silences.forEach((silence) => {
          at += silence * SECONDS
          setTimeout(() => {
            stream.enqueue(new TextEncoder().encode('a'))
            resolve(answer)
          }, at)
        })
      },
    }))
  }))
}

// With [50, 50], the letters arrive at 50 s and 100 s, so the minute of silence is over at 160 s:
// still waiting at 158 s, ended at 161 s.
test.each([
  ['never answers', [], 61],
  ['stops in the middle', [50, 50], 161],
])('a download whose server %s ends after a minute of silence, not before', async (_, silences, end) => {
  serve(...silences)
  const ended = vi.fn()
  download({ url: '/a.png' }).catch(ended)
  await vi.advanceTimersByTimeAsync((end - 3) * SECONDS)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(3 * SECONDS)
  expect(ended).toHaveBeenCalledOnce()
})

test('a text is no download, whatever its status says', async () => {
  vi.stubGlobal('fetch', async () => new Response('<h1>请登录</h1>', { headers: { 'content-type': 'text/html' } }))
  await expect(download({ url: '/a.png' })).rejects.toThrow('text/html')
})
