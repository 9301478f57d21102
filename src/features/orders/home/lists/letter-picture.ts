const colours = ['#1ac78e', '#f98523', '#2361ff']

/** A picture for people without one: the first letter of their name, in a colour that depends on their position in the list. */
export function letterPicture(name: string, place: number): string {
  const letter = ([...name][0] ?? '').replace(/[<&]/, '')
  return `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><circle cx="24" cy="24" r="24" fill="${colours[place % 3]}"/><text x="24" y="32" fill="#fff" font-size="22" font-family="sans-serif" text-anchor="middle">${letter}</text></svg>`)}`
}
