import { fontBaseUrl } from '@/settings'

const weights = { Regular: '400', Medium: '500', Demibold: '600', Semibold: '700' }

/** The font of amounts and rates. Nothing waits for it: until it has loaded, texts use the phone's own font. */
export function loadFonts(): void {
  if (!fontBaseUrl)
    return
  for (const [name, weight] of Object.entries(weights))
    document.fonts.add(new FontFace('MiSans', `url("${fontBaseUrl}/MiSans-${name}.woff2")`, { weight, display: 'swap' }))
}
