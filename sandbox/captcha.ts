import { Buffer } from 'node:buffer'
import { crc32, deflateSync } from 'node:zlib'
import { randomOf } from './world/random'

/** Glyphs of 5 × 7 dots; each base-32 digit is a row. Characters that look alike are left out. */
const glyphs: Record<string, string> = {
  2: 'eh1248v',
  3: 'v2421he',
  4: '26aiv22',
  5: 'vgu11he',
  6: '68guhhe',
  7: 'v124888',
  8: 'ehhehhe',
  9: 'ehhf12c',
}

const LENGTH = 4
const CELL = 8
const WIDTH = 7 * LENGTH * CELL
const HEIGHT = 11 * CELL
const PAPER = 245

/** The text on the picture with this id. */
export function captchaText(id: string): string {
  const random = randomOf(id)
  return Array.from({ length: LENGTH }, () => random.pick(Object.keys(glyphs))).join('')
}

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data])
  const frame = Buffer.alloc(8)
  frame.writeUInt32BE(data.length, 0)
  frame.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)])
}

/** A grey PNG picture of slanted characters at different heights, crossed by a few lines. */
export function captchaPicture(text: string): Buffer {
  const random = randomOf(text)
  const rows = Array.from({ length: HEIGHT }, () => new Uint8Array(WIDTH + 1).fill(PAPER, 1)) // each begins with its filter: none
  const dot = (x: number, y: number, ink: number) => {
    if (x >= 0 && x < WIDTH && rows[y])
      rows[y][x + 1] = ink
  }
  ;[...text].forEach((character, index) => {
    const top = random.between(1, 3) * CELL
    const lean = random.between(-2, 2) / 12
    const ink = random.between(20, 100)
    for (let y = 0; y < 7 * CELL; y++) {
      const row = Number.parseInt(glyphs[character]![Math.floor(y / CELL)]!, 32)
      for (let x = 0; x < 5 * CELL; x++) {
        if (row >> (4 - Math.floor(x / CELL)) & 1)
          dot((index * 7 + 1) * CELL + x + Math.round(lean * (28 - y)), top + y, ink)
      }
    }
  })
  for (let line = 0; line < 2; line++) {
    const [from, to] = [random.between(0, HEIGHT), random.between(0, HEIGHT)]
    for (let x = 0; x < WIDTH; x++) {
      const y = Math.round(from + (to - from) * x / WIDTH)
      dot(x, y, 140)
      dot(x, y + 1, 140)
    }
  }
  const head = Buffer.alloc(13)
  head.writeUInt32BE(WIDTH, 0)
  head.writeUInt32BE(HEIGHT, 4)
  head.writeUInt8(8, 8) // bits a dot, all of them grey
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A]),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(Buffer.concat(rows))),
    chunk('IEND', Buffer.alloc(0)),
  ])
}
