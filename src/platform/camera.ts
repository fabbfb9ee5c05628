import { uploadSide } from './pictures'

/** Enough to be reduced well: the phone leaves pixels out where we blend them. */
const largestSide = 2 * uploadSide

/** Android's camera. An iPhone and a browser offer theirs in the file chooser, and ask for it themselves. */
const plugin = () => import('@capacitor/camera')

export async function hasCameraPermission(): Promise<boolean> {
  const { Camera } = await plugin()
  return (await Camera.checkPermissions()).camera === 'granted'
}

/** Lets the system ask the user; after a refusal for good it answers without asking. */
export async function requestCameraPermission(): Promise<'granted' | 'refused' | 'refusedForGood'> {
  const { Camera } = await plugin()
  const { camera } = await Camera.requestPermissions({ permissions: ['camera'] })
  return camera === 'granted' ? 'granted' : camera === 'denied' ? 'refusedForGood' : 'refused'
}

/** Not by a file input: that opens only shortly after a tap, and the user may have read a question since. */
export async function takePhoto(): Promise<File | undefined> {
  const { Camera, CameraResultType, CameraSource } = await plugin()
  try {
    const { dataUrl } = await Camera.getPhoto({
      source: CameraSource.Camera,
      // The kind "Uri" would leave each photo in the app's folder for ever.
      resultType: CameraResultType.DataUrl,
      width: largestSide,
      height: largestSide,
    })
    return new File([await (await fetch(dataUrl!)).blob()], 'photo.jpg', { type: 'image/jpeg' })
  } catch (failure) {
    if (/cancelled/.test(String(failure))) return undefined
    throw failure
  }
}
