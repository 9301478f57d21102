import { hasStandIn, isNative } from './native'
import { explainCamera } from './permissions'
import { phoneSetup } from './stand-in'

/**
 * Whether web pages in the app may use the camera. Asks the person where the phone still lets the app ask. Pictures and
 * videos that such a page takes from the phone come through the system's own chooser, which needs no permission.
 */
export async function requestCamera(): Promise<boolean> {
  if (hasStandIn)
    return phoneSetup().permissions.camera
  // A browser asks when the page uses it.
  if (!isNative)
    return true
  const { Camera } = await import('@capacitor/camera')
  const answer = Camera.requestPermissions({ permissions: ['camera'] })
  void explainCamera(answer)
  return (await answer).camera === 'granted'
}
