import { createHash } from 'node:crypto'
import { cpSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** For each folder in `pictures/`: its target, the files of Capacitor's template that it replaces, and their digest. */
const pictures = {
  android: [
    ['android-icon', 'android/app/src/main/res', /ic_launcher/, '54ccfd894e4c4aeb23be09134f3d1f5f8bca488ad2c00d1f64bd8e4f6efcbf73'],
    ['android-start', 'android/app/src/main/res', /splash/, 'ae61c9f42d14b2f4abeac41392d9f2a0626e4f9ab1e5c898c7450c74bd0cdd6e'],
  ],
  ios: [
    ['ios-icon', 'ios/App/App/Assets.xcassets', /AppIcon.*png$/, '99bd1e92d980a283d863b07defab0ae388a0f815e76501a1b01cb3e9c3ba4bf9'],
    ['ios-start', 'ios/App/App/Assets.xcassets', /Splash.*png$/, '635f4585e6c2c4c98ad57a6e8fd3d48acfb495a5ca1c6f0721133a293cc69e2a'],
  ],
} as const

const digestOf = (content: string | Uint8Array) => createHash('sha256').update(content).digest('hex')

/** Replaces the template's icon and splash screen with the app's own. Pictures that were changed by hand are kept. */
export function placePictures(platform: keyof typeof pictures, isNew: boolean): void {
  for (const [own, folder, names, template] of pictures[platform]) {
    const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file => names.test(file)).map(file => join(folder, file))
    // Sorted, as systems list files in different orders. In a new project the files are always Capacitor's, whatever its version.
    if (!isNew && digestOf(files.map(file => digestOf(readFileSync(file))).sort().join()) !== template)
      continue
    files.forEach(file => rmSync(file))
    cpSync(fileURLToPath(new URL(`pictures/${own}`, import.meta.url)), folder, { recursive: true })
  }
}
