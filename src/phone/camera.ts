import { hasStandIn, isNative } from './native'
import { explainCamera } from './permissions'
import { phoneSetup } from './stand-in'

/**
 * Whether web pages in the app may use the camera. Asks the user, if the phone still allows that. Not needed for file
 * inputs: the system's own chooser opens the camera without this permission.
 */
export async function requestCamera(): Promise<boolean> {
  if (hasStandIn)
    return phoneSetup().permissions.camera
  // A browser asks by itself when the page uses the camera.
  if (!isNative)
    return true
  const { Camera } = await import('@capacitor/camera')
  const answer = Camera.requestPermissions({ permissions: ['camera'] })
  void explainCamera(answer)
  return (await answer).camera === 'granted'
}
