import { isNative } from './native'
import { phoneSetup } from './stand-in'

/** Whether web pages in the app may use the camera. Asks the person where the phone still lets the app ask. */
export async function requestCamera(): Promise<boolean> {
  if (!isNative)
    return phoneSetup().permissions.camera
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true })
    stream.getTracks().forEach(track => track.stop())
    return true
  }
  catch (failure) {
    // A camera that is missing or in use was not refused.
    return (failure as Error).name !== 'NotAllowedError'
  }
}
