import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const PROJECT = 'ios/App/CapApp-SPM'

const pathsIn = (folder: string) => [...readFileSync(join(folder, 'Package.swift'), 'utf8').matchAll(/\bpath: "([^"]+)"/g)].map(found => found[1]!)

/**
 * Creates missing folders that a plugin's Package.swift names. Xcode can't load any package while one is missing, even
 * if it only holds tests, which some plugins don't publish.
 */
export function completePackages(): void {
  for (const plugin of pathsIn(PROJECT).map(path => join(PROJECT, path))) {
    for (const missing of pathsIn(plugin).map(path => join(plugin, path)).filter(path => !existsSync(path))) {
      if (!/tests?$/i.test(missing))
        throw new Error(`${plugin}/Package.swift names ${missing}, which isn't there: Xcode can't build the app with this version of the plugin`)
      console.warn(`${plugin}/Package.swift names ${missing}, which isn't there: an empty test has been put in its place`)
      mkdirSync(missing, { recursive: true })
      writeFileSync(join(missing, 'Empty.swift'), 'import XCTest\n')
    }
  }
}
