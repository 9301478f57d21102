import { hasStandIn, isNativeIos } from './native'
import { phoneSetup } from './stand-in'

export interface Position { latitude: number, longitude: number }

export class LocationFailure extends Error {
  override name = 'LocationFailure'

  /** `code`: 1 refused by the user, 2 no position available, 3 timeout, 4 switched off on the phone. */
  constructor(readonly code: number, message: string) {
    super(message)
  }
}

const pluginCodes: Record<string, number> = {
  'OS-PLUG-GLOC-0003': 1,
  'OS-PLUG-GLOC-0007': 4,
  'OS-PLUG-GLOC-0008': 1,
  'OS-PLUG-GLOC-0010': 3,
}

/** The longest wait for a position, in ms. */
const PATIENCE = 10_000

/** A coarse position, in degrees by WGS-84. Rejects with a `LocationFailure`. */
export async function getLocation(): Promise<Position> {
  if (hasStandIn) {
    const { location, permissions } = phoneSetup()
    if (location)
      return location
    if (!permissions.location)
      throw new LocationFailure(1, 'refused')
  }
  // On iOS a web view would ask a second time. Android's asks once and, unlike the plugin, works without Google's services.
  if (isNativeIos) {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { coords: { latitude, longitude } } = await Geolocation.getCurrentPosition({ timeout: PATIENCE }).catch(({ code, message }: { code: string, message: string }) => {
      throw new LocationFailure(pluginCodes[code] ?? 2, message)
    })
    return { latitude, longitude }
  }
  return new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(
    ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
    ({ code, message }) => reject(new LocationFailure(code, message)),
    { timeout: PATIENCE },
  ))
}
