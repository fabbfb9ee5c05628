import type { CameraSource } from '@capacitor/camera'
import { uploadSide } from './pictures'

/** Twice what is uploaded. The phone only leaves out pixels, so the last reduction is done by the app, which blends them. */
const largest = { width: 2 * uploadSide, height: 2 * uploadSide }

/**
 * Android's camera and album. On an iPhone and in a browser the file chooser offers them, and asks for the permission
 * itself.
 */
const plugin = () => import('@capacitor/camera')

export async function hasCameraPermission(): Promise<boolean> {
  const { Camera } = await plugin()
  return (await Camera.checkPermissions()).camera === 'granted'
}

/** Has the system ask the user for the camera. Once he has refused for good, it answers without asking. */
export async function requestCameraPermission(): Promise<'granted' | 'refused' | 'refusedForGood'> {
  const { Camera } = await plugin()
  const { camera } = await Camera.requestPermissions({ permissions: ['camera'] })
  return camera === 'granted' ? 'granted' : camera === 'denied' ? 'refusedForGood' : 'refused'
}

/** Not by a file input: that only opens right after a tap, and the user may have read a question since. */
export const takePhoto = (): Promise<File[]> => unlessCancelled(async () => [await getPhoto('CAMERA')])

/** Whether one of the files is a HEIC photo, which no web view of Android can read. */
export async function isHeic(files: File[]): Promise<boolean> {
  const kinds = await Promise.all(files.map((file) => file.slice(4, 12).text()))
  return kinds.some((kind) => /^ftyp(he|mif1|msf1)/.test(kind))
}

/** Photos from Android's album, all as JPEG. Only for phones that keep HEIC, because it turns transparent parts black. */
export const choosePhotos = (multiple: boolean): Promise<File[]> =>
  unlessCancelled(async () => {
    if (!multiple) return [await getPhoto('PHOTOS')]
    const { Camera } = await plugin()
    const { photos } = await Camera.pickImages(largest)
    return photos.map(({ webPath }) => webPath)
  })

/** The address of a photo. With the result type "Uri", photos of the camera would stay in the app's folder for ever. */
async function getPhoto(source: `${CameraSource}`): Promise<string> {
  const { Camera, CameraResultType } = await plugin()
  const photo = { source: source as CameraSource, resultType: CameraResultType.DataUrl, ...largest }
  return (await Camera.getPhoto(photo)).dataUrl!
}

async function unlessCancelled(addresses: () => Promise<string[]>): Promise<File[]> {
  try {
    return await Promise.all((await addresses()).map(read))
  } catch (failure) {
    if (/cancelled/.test(String(failure))) return []
    throw failure
  }
}

const read = async (address: string) =>
  new File([await (await fetch(address)).blob()], 'photo.jpg', { type: 'image/jpeg' })
