/*
 * Draws SVG pictures for image addresses, so that no image files are needed. The path does two
 * jobs in pictureOf: it feeds the random source that picks colours and shapes, and its words
 * choose the subject. The tests run from top to bottom and the first match wins, so narrow words
 * must stay above broad ones that they contain. Every branch composes its shapes in its own
 * coordinates and hands them to svg, which fits them to the size asked for.
 */
import { randomOf } from './world/random'

interface Size { width: number, height: number }

/** The background and the main colour of each look. */
const looks = [
  ['#e8f0ff', '#5b83e8'],
  ['#fff1e6', '#e8925b'],
  ['#e9f8ef', '#4fa877'],
  ['#fdeef2', '#dd7795'],
  ['#f1edff', '#8d78dc'],
  ['#fff8db', '#cf9f2a'],
  ['#e7f6fa', '#479db5'],
  ['#f1f3f6', '#7f899b'],
] as const

/** The classes `l` and `d` lighten and darken the main colour. */
const goods: Record<string, string[]> = {
  food: [
    '<path d="M66 62h68l6 88q0 8-8 8H68q-8 0-8-8z"/><path class="l" d="M66 62h68l1 14H65z"/><circle class="l" cx="100" cy="114" r="22"/><path class="d" d="M88 114a12 12 0 0 0 24 0z"/>',
    '<rect x="66" y="70" width="68" height="88" rx="14"/><rect class="d" x="72" y="52" width="56" height="20" rx="6"/><rect class="l" x="66" y="96" width="68" height="36"/>',
  ],
  home: [
    '<rect x="48" y="92" width="104" height="64" rx="12"/><path d="M56 92q0-34 44-34t44 34z" class="d"/><path class="l" d="M48 112h104v10H48z"/>',
    '<path d="M72 52h56l18 56H54z"/><rect x="95" y="108" width="10" height="40" class="d"/><rect x="72" y="146" width="56" height="12" rx="6"/><path class="l" d="M72 52h14l-12 56H54z"/>',
  ],
  clothes: [
    '<path d="m74 50 26 12 26-12 32 26-18 26-12-8v64H72V94l-12 8-18-26z"/><path class="d" d="m74 50 26 12 26-12q-8 22-26 22T74 50"/>',
    '<path d="M76 48h48l-6 34 28 72q-46 14-92 0l28-72z"/><path class="l" d="M82 82h36l4 10H78z"/><path class="d" d="m100 92 6 66h-12z"/>',
  ],
  beauty: [
    '<rect x="78" y="92" width="44" height="66" rx="6"/><rect class="d" x="84" y="74" width="32" height="18"/><path class="l" d="M88 74V54l24-10v30z"/>',
    '<rect x="68" y="80" width="64" height="78" rx="16"/><rect class="d" x="86" y="58" width="28" height="22" rx="4"/><path class="d" d="M94 44h34v8h-20v8H94z"/><rect class="l" x="80" y="104" width="40" height="28" rx="4"/>',
  ],
  baby: [
    '<rect x="74" y="82" width="52" height="76" rx="16"/><rect class="d" x="78" y="66" width="44" height="16" rx="6"/><path class="l" d="M88 66q0-22 12-22t12 22z"/><path class="l" d="M74 112h20v6H74zm0 16h20v6H74z"/>',
    '<circle cx="74" cy="70" r="16"/><circle cx="126" cy="70" r="16"/><circle cx="100" cy="104" r="48"/><ellipse class="l" cx="100" cy="118" rx="20" ry="15"/><circle class="d" cx="82" cy="96" r="5"/><circle class="d" cx="118" cy="96" r="5"/><ellipse class="d" cx="100" cy="112" rx="7" ry="5"/>',
  ],
  digital: [
    '<path d="M52 112a48 48 0 0 1 96 0v10h-14v-10a34 34 0 0 0-68 0v10H52z"/><rect x="46" y="108" width="28" height="46" rx="13"/><rect x="126" y="108" width="28" height="46" rx="13"/><rect class="l" x="66" y="108" width="8" height="46" rx="4"/><rect class="l" x="126" y="108" width="8" height="46" rx="4"/>',
    '<rect x="68" y="44" width="64" height="114" rx="14"/><rect class="l" x="76" y="56" width="48" height="78" rx="6"/><circle class="d" cx="100" cy="146" r="6"/>',
  ],
  sport: [
    '<path d="m100 50 62 106H38z"/><path class="l" d="m100 50 20 106H80z"/><path class="d" d="m100 92 12 64H88z"/>',
    '<rect x="76" y="74" width="48" height="84" rx="14"/><rect class="d" x="84" y="50" width="32" height="24" rx="8"/><path class="l" d="M76 98h48v14H76z"/>',
  ],
  daily: [
    '<rect x="44" y="88" width="112" height="68" rx="10"/><path class="l" d="M74 88q10-40 26-28t26 28z"/><ellipse class="d" cx="100" cy="90" rx="34" ry="7"/>',
    '<path d="M70 88h46l14 16v44q0 10-10 10H80q-10 0-10-10z"/><rect class="d" x="82" y="66" width="26" height="22" rx="4"/><path class="d" d="M76 54h44v12H92z"/><circle class="l" cx="98" cy="126" r="16"/>',
  ],
}

/**
 * Drawn in the same 200 by 200 square and with the same two classes as the goods, because product
 * frames both.
 */
const shop = '<path d="M52 84h96v66q0 6-6 6H58q-6 0-6-6z"/><path class="d" d="M58 52h84l14 32H44z"/><path class="l" d="M86 112h28v44H86z"/>'

/**
 * The viewBox keeps the drawing's own coordinates, while the shown size only sets how large it
 * appears; a 0 there falls back to the drawing's own measure. With "slice" the drawing fills the
 * area and loses what sticks out: a 200 by 200 square shown at 300 by 150 is scaled by 1.5 and
 * loses 75 at the top and at the bottom.
 */
const svg = ({ width, height }: Size, inner: string, shown: Size) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${shown.width || width}" height="${shown.height || height}" preserveAspectRatio="xMidYMid slice"><style>.l{fill:#fff;opacity:.55}.d{fill:#1f2329;opacity:.18}</style>${inner}</svg>`

/** Looks like the smallest code but one, with its finders, timing lines and alignment square. */
function qrCode(random: ReturnType<typeof randomOf>): string {
  const size = 25
  // The number of the square ring around a centre on which a point lies: (2, -3) is on ring 3.
  const ring = (x: number, y: number) => Math.max(Math.abs(x), Math.abs(y))
  const isDark = (x: number, y: number) => {
    // The distance to the nearest of the three finder centres, at (3, 3), (21, 3) and (3, 21).
    const finder = Math.min(ring(x - 3, y - 3), ring(x - size + 4, y - 3), ring(x - 3, y - size + 4))
    // Rings 0 and 1 form the dark core, 2 is light, 3 is the dark frame and 4 the light gap around
    // it. This has to come before the timing lines, which would otherwise cut through the frames:
    // both run along row and column 6, where ring 3 lies.
    if (finder <= 4)
      return finder !== 2 && finder !== 4
    // The timing lines alternate, beginning dark after the finder's gap: (8, 6) is dark and (9, 6)
    // light.
    if (x === 6 || y === 6)
      return (x + y) % 2 === 0
    // The alignment square is 5 wide around (18, 18): a dark centre, a light ring and a dark one.
    // All other places are filled at random, so the result only looks like a code and holds no
    // data.
    const alignment = ring(x - 18, y - 18)
    return alignment <= 2 ? alignment !== 1 : random.chance(0.48)
  }
  let dots = ''
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      // The shift by 2 leaves a light margin on every side, which makes 25 + 2 * 2 = 29, the size
      // that callers scale by.
      if (isDark(x, y))
        dots += `M${x + 2} ${y + 2}h1v1h-1z`
    }
  }
  // All squares share one path, and crispEdges keeps thin light seams from showing between
  // neighbours.
  return `<rect width="29" height="29" fill="#fff"/><path shape-rendering="crispEdges" d="${dots}"/>`
}

/** The address of a person's picture, which shows their initial. */
export const avatarOf = (name: string): string => `/images/avatar/${encodeURIComponent(name)}.png`

/** Draws a picture for any address; its subject follows from the words in the path. */
export function pictureOf(path: string, shown: Size = { width: 0, height: 0 }): string {
  const random = randomOf(path)
  // Drawn before any test, so every branch can use these colours, though some keep to fixed ones.
  const [tint, ink] = random.pick(looks)
  const square = { width: 200, height: 200 }
  const ground = ({ width, height }: Size) => `<rect width="${width}" height="${height}" fill="${tint}"/>`
  // The shapes carry no fill of their own and inherit the main colour from the group, on which the
  // classes then lay their light and shade.
  const product = (shape: string) => svg(square, `${ground(square)}<ellipse class="d" cx="100" cy="160" rx="58" ry="6" opacity=".1"/><g fill="${ink}">${shape}</g>`, shown)

  // The word after /goods/ is the category: /images/goods/food/1.png picks one of the two food
  // shapes. Without a category, or with an unlisted one, the tests below decide.
  const shapes = goods[/\/goods\/(\w+)\//.exec(path)?.[1] ?? '']
  if (shapes)
    return product(random.pick(shapes))
  if (path.includes('red-packet')) {
    const size = { width: 750, height: 1624 }
    // This ink is the line's own colour and hides the look's ink, since the red packet has the
    // same colours for every address.
    const line = (y: number, fontSize: number, ink: string, text: string) => `<text x="375" y="${y}" font-size="${fontSize}" fill="${ink}">${text}</text>`
    // The code is 29 * 12 = 348 wide and starts at 200, which centres it in the card below the two
    // headings.
    return svg(size, `<rect width="750" height="1624" fill="#e8402f"/><circle cx="375" cy="120" r="620" fill="#f0614a"/><rect x="95" y="500" width="560" height="660" rx="40" fill="#fff8ea"/><g transform="translate(200 570) scale(12)">${qrCode(random)}</g><g font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle">${line(340, 84, '#fff3d6', '新人专享红包')}${line(420, 36, '#ffe1b8', '添加微信，马上领取')}${line(1010, 40, '#b8321f', '长按识别二维码')}${line(1080, 30, '#8a5a3c', '领取带货启动金')}</g>`, shown)
  }
  if (path.includes('/emoji/')) {
    // Three pairs of eyes and four mouths make twelve faces.
    const eyes = random.pick(['<circle cx="70" cy="84" r="10"/><circle cx="130" cy="84" r="10"/>', '<path d="M56 88q14-20 28 0M116 88q14-20 28 0"/>', '<path d="M58 78l24 8M142 78l-24 8"/>'])
    const mouth = random.pick(['<path d="M64 124q36 40 72 0"/>', '<path d="M66 140q34-30 68 0"/>', '<path d="M74 134h52"/>', '<ellipse cx="100" cy="136" rx="14" ry="18"/>'])
    return svg(square, `<circle cx="100" cy="100" r="90" fill="#ffcb3d"/><g fill="none" stroke="#6b4300" stroke-width="12" stroke-linecap="round">${eyes}${mouth}</g>`, shown)
  }
  if (path.includes('/guarantee/')) {
    const size = { width: 690, height: 120 }
    // Takes letters and digits of any script up to the first other character, so a hyphen or the
    // file extension ends the name.
    const name = /\/guarantee\/([\p{L}\p{N}]+)/u.exec(path)?.[1] ?? ''
    return svg(size, `${ground(size)}<circle cx="610" cy="30" r="90" fill="${ink}" opacity=".25"/><text x="40" y="76" font-size="44" font-weight="600" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" fill="${ink}">${name}</text>`, shown)
  }
  // Some places cut off the edges, so the title stands in the middle. A hyphen begins a new line.
  const [, shape, title] = /\/(headline|tile)\/([\p{L}\p{N}-]+)/u.exec(path) ?? []
  if (title) {
    const size = shape === 'tile' ? square : { width: 600, height: 170 }
    // Centres the block of lines whatever their number. A headline is 170 high: one line has its
    // baseline at 85 + 40 - 25 = 100, two lines have theirs at 75 and 125.
    const lines = title.split('-').map((line, row, { length }) => `<text x="50%" y="${size.height / 2 + 40 + 50 * row - 25 * length}">${line}</text>`)
    return svg(size, `${ground(size)}<circle cx="90%" cy="16%" r="22%" fill="${ink}" opacity=".25"/><g font-size="40" font-weight="600" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle" fill="#1f2329">${lines.join('')}</g>`, shown)
  }
  // "code" counts only at the start of a word, so "barcode" doesn't match. Standing above the test
  // for people, this gives an address with both "user" and "qr" a code. By default a module is 10
  // pixels wide.
  if (/qr|\bcode/i.test(path))
    return svg({ width: 29, height: 29 }, qrCode(random), { width: shown.width || 290, height: shown.height || 290 })
  // The app's sign on blue.
  if (path.includes('default-avatar'))
    return svg(square, '<rect width="200" height="200" fill="#2361ff"/><path d="m56 66 36 70a9 9 0 0 0 16 0l36-70" fill="none" stroke="#fff" stroke-width="18" stroke-linecap="round" stroke-linejoin="round"/><circle cx="100" cy="72" r="12" fill="#9db9ff"/>', shown)
  // "head" is also part of "headline", and "avatar" of "default-avatar", so both of those are
  // tested earlier.
  if (/avatar|user|head/i.test(path)) {
    // Skips signs before the first letter or digit. The path must arrive decoded: in the encoded
    // form that avatarOf returns, a Chinese name would show a hex digit from its first escape.
    const initial = /\/avatar\/[^\p{L}\p{N}]*([\p{L}\p{N}])/u.exec(path)?.[1] ?? ''
    return svg(square, `<rect width="200" height="200" fill="${ink}"/><text x="100" y="134" font-size="96" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle" fill="#fff">${initial}</text>`, shown)
  }
  if (path.startsWith('/poster/') || path === '/images/activity/poster.png') {
    const size = { width: 750, height: 1334 }
    // The goods are drawn at 400 by 400 from x 175, the middle of the white card. The code is 29 *
    // 6.5 = 188.5 wide and so ends about where the card does, near x 690.
    return svg(size, `${ground(size)}<circle cx="640" cy="120" r="260" fill="${ink}" opacity=".2"/><rect x="60" y="180" width="630" height="760" rx="32" fill="#fff"/><g fill="${ink}" transform="translate(175 300) scale(2)">${random.pick(Object.values(goods).flat())}</g><rect x="60" y="1010" width="330" height="44" rx="10" fill="${ink}"/><rect x="60" y="1080" width="230" height="26" rx="8" fill="${ink}" opacity=".5"/><g transform="translate(500 980) scale(6.5)">${qrCode(random)}</g>`, shown)
  }
  // A piece of a page that is made of pictures.
  if (/landing|tutorial-/.test(path)) {
    const size = { width: 750, height: 880 }
    // Each card is 150 high and they start 170 apart, which leaves gaps of 20; the last one ends
    // at 840 of 880.
    const card = (y: number) => `<rect x="60" y="${y}" width="630" height="150" rx="28" fill="#fff"/><circle cx="140" cy="${y + 75}" r="42" fill="${ink}" opacity=".5"/><rect x="212" y="${y + 44}" width="260" height="24" rx="6" fill="${ink}"/><rect x="212" y="${y + 88}" width="380" height="16" rx="5" fill="${ink}" opacity=".4"/>`
    return svg(size, `${ground(size)}<circle cx="640" cy="90" r="230" fill="${ink}" opacity=".2"/><rect x="60" y="190" width="380" height="54" rx="12" fill="${ink}"/><rect x="60" y="270" width="250" height="24" rx="7" fill="${ink}" opacity=".5"/>${[350, 520, 690].map(card).join('')}`, shown)
  }
  // Tested before the banners, so a background whose address also says "share" or "cover" stays a
  // tall page.
  if (path.includes('background')) {
    const size = { width: 750, height: 1624 }
    return svg(size, `${ground(size)}<circle cx="640" cy="160" r="300" fill="${ink}" opacity=".2"/><circle cx="60" cy="1300" r="380" fill="${ink}" opacity=".12"/><rect x="155" y="270" width="440" height="54" rx="12" fill="${ink}"/><rect x="235" y="356" width="280" height="24" rx="7" fill="${ink}" opacity=".5"/>`, shown)
  }
  // "ad" has to begin a word, or addresses with "upload" or "download" would become banners.
  if (/banner|\bad|share|cover|bg|guide/i.test(path)) {
    const size = { width: 690, height: 240 }
    return svg(size, `${ground(size)}<circle cx="560" cy="60" r="150" fill="${ink}" opacity=".25"/><circle cx="620" cy="210" r="90" fill="${ink}" opacity=".45"/><rect x="48" y="76" width="260" height="34" rx="8" fill="${ink}"/><rect x="48" y="130" width="180" height="20" rx="6" fill="${ink}" opacity=".5"/>`, shown)
  }
  if (/shop|store/i.test(path))
    return product(shop)
  // Icons and everything else.
  return svg(square, `<rect x="20" y="20" width="160" height="160" rx="48" fill="${ink}"/>${random.pick([
    '<path fill="#fff" d="m100 56 13 28 31 4-22 22 5 31-27-15-27 15 5-31-22-22 31-4z"/>',
    '<circle cx="100" cy="100" r="32" fill="none" stroke="#fff" stroke-width="16"/>',
    '<path fill="#fff" d="M64 64h32v32H64zm40 0h32v32h-32zm-40 40h32v32H64zm40 0h32v32h-32z"/>',
    '<path fill="#fff" d="M64 112h16v24H64zm28-24h16v48H92zm28-24h16v72h-16z"/>',
  ])}`, shown)
}
