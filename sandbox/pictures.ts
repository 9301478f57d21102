import { randomOf } from './world/random'

const tints = ['#e8f0ff', '#fff1e6', '#e9f8ef', '#fdeef2', '#f1edff', '#fff8db', '#e7f6fa', '#f3f4f6']
const inks = ['#5b83e8', '#e8925b', '#58b07c', '#dd7795', '#8d78dc', '#d1a832', '#4fa6bd', '#8a93a3']

const shapes = [
  '<rect x="70" y="60" width="60" height="90" rx="12"/><rect x="82" y="44" width="36" height="20" rx="5"/>',
  '<path d="M60 80h80l10 70H50z"/><path d="M80 80a20 20 0 0 1 40 0" fill="none" stroke-width="7" class="line"/>',
  '<rect x="50" y="70" width="100" height="76" rx="10"/><path d="M50 92h100M100 70v76" fill="none" stroke="#fff" stroke-width="6"/>',
  '<circle cx="100" cy="102" r="46"/><circle cx="100" cy="102" r="22" fill="#fff" opacity=".6"/>',
  '<path d="m70 58 30 14 30-14 28 24-18 22-10-8v56H70V96l-10 8-18-22z"/>',
]

const svg = (width: number, height: number, inner: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${inner}</svg>`

function code(path: string): string {
  const random = randomOf(path)
  const size = 25
  const isCorner = (x: number, y: number) => (x < 8 || x >= size - 8) && (y < 8 || y >= size - 8) && !(x >= size - 8 && y >= size - 8)
  let dots = ''
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      if (!isCorner(x, y) && random.chance(0.48))
        dots += `M${x + 2} ${y + 2}h1v1h-1z`
    }
  }
  const corner = (x: number, y: number) => `<path d="M${x} ${y}h7v7h-7zm1 1v5h5v-5zm1 1h3v3h-3z" fill-rule="evenodd"/>`
  return svg(29, 29, `<rect width="29" height="29" fill="#fff"/><path d="${dots}"/>${corner(2, 2)}${corner(20, 2)}${corner(2, 20)}`)
    .replace('width="29" height="29">', 'width="290" height="290" shape-rendering="crispEdges">')
}

/** A fitting picture for every address the app may ask for: it follows from the words in the path. */
export function pictureOf(path: string): string {
  const random = randomOf(path)
  const look = random.between(0, tints.length - 1)
  const [tint, ink] = [tints[look]!, inks[look]!]
  if (/qr|code/i.test(path))
    return code(path)
  if (/avatar|user/i.test(path))
    return svg(200, 200, `<rect width="200" height="200" fill="${tint}"/><circle cx="100" cy="78" r="36" fill="${ink}"/><path d="M30 200c4-52 36-72 70-72s66 20 70 72z" fill="${ink}"/>`)
  if (/banner|ad|share|poster/i.test(path))
    return svg(690, 240, `<rect width="690" height="240" fill="${tint}"/><circle cx="560" cy="60" r="150" fill="${ink}" opacity=".25"/><circle cx="620" cy="210" r="90" fill="${ink}" opacity=".45"/><rect x="48" y="76" width="260" height="34" rx="8" fill="${ink}"/><rect x="48" y="130" width="180" height="20" rx="6" fill="${ink}" opacity=".5"/>`)
  return svg(200, 200, `<rect width="200" height="200" fill="${tint}"/><g fill="${ink}" stroke="${ink}" stroke-width="0">${random.pick(shapes).replace('class="line"', `stroke="${ink}"`)}</g>`)
}
