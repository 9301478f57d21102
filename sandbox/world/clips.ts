import { Buffer } from 'node:buffer'
import { readFile } from 'node:fs/promises'
import { pictureOf } from '../pictures'

/** A video of four seconds that every browser can play; the file is read at the first request. */
let video: Promise<Buffer> | undefined

/** Answers like a video server: with the video, a part of it, or a picture from it. */
export async function clipAnswer(path: string, { picture, range }: { picture: boolean, range: string }): Promise<Response> {
  if (picture)
    return new Response(pictureOf(path, { width: 360, height: 640 }), { headers: { 'content-type': 'image/svg+xml' } })
  const bytes = await (video ??= readFile(new URL('./clip.webm', import.meta.url)))
  const [, from, to] = /^bytes=(\d+)-(\d*)/.exec(range) ?? []
  const about = { 'content-type': 'video/webm', 'accept-ranges': 'bytes' }
  if (!from)
    return new Response(new Uint8Array(bytes), { headers: { ...about, 'content-length': String(bytes.length) } })
  const end = Math.min(Number(to || bytes.length - 1), bytes.length - 1)
  const part = new Uint8Array(bytes.subarray(Number(from), end + 1))
  return new Response(part, { status: 206, headers: { ...about, 'content-length': String(part.length), 'content-range': `bytes ${from}-${end}/${bytes.length}` } })
}

/** A few bars of a tune, as WAV. */
export function tune(pitch: number): Response {
  const rate = 8000
  const notes = [0, 4, 7, 12, 7, 4, 0, 4].map(step => pitch * 2 ** (step / 12))
  const samples = Buffer.alloc(rate * 4)
  samples.forEach((_, place) => {
    const note = notes[Math.floor(place / rate * 2)]!
    const fading = 1 - place / rate * 2 % 1
    samples[place] = 128 + Math.round(40 * fading * Math.sin(2 * Math.PI * note * place / rate))
  })
  const head = Buffer.alloc(44)
  head.write('RIFF', 0)
  head.writeUInt32LE(36 + samples.length, 4)
  head.write('WAVEfmt ', 8)
  head.writeUInt32LE(16, 16)
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(rate, 24)
  head.writeUInt32LE(rate, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.write('data', 36)
  head.writeUInt32LE(samples.length, 40)
  return new Response(new Uint8Array(Buffer.concat([head, samples])), { headers: { 'content-type': 'audio/wav' } })
}
