import type { CameraSource } from '@capacitor/camera'
import { uploadSide } from './pictures'

/** Enough to be reduced well: the phone leaves pixels out where we blend them. */
const largest = { width: 2 * uploadSide, height: 2 * uploadSide }

/** Android's camera and album. An iPhone and a browser offer theirs in the file chooser, and ask for it themselves. */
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
export const takePhoto = (): Promise<File[]> => unlessCancelled(async () => [await getPhoto('CAMERA')])

/** Whether one of them is a photo that no web view of Android can read. */
export async function isHeic(files: File[]): Promise<boolean> {
  const kinds = await Promise.all(files.map((file) => file.slice(4, 12).text()))
  return kinds.some((kind) => /^ftyp(he|mif1|msf1)/.test(kind))
}

/** From Android's album, all as JPEG, which turns what is transparent black: only for phones that keep HEIC. */
export const choosePhotos = (multiple: boolean): Promise<File[]> =>
  unlessCancelled(async () => {
    if (!multiple) return [await getPhoto('PHOTOS')]
    const { Camera } = await plugin()
    const { photos } = await Camera.pickImages(largest)
    return photos.map(({ webPath }) => webPath)
  })

/** Its address. The kind "Uri" would leave each photo of the camera in the app's folder for ever. */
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
