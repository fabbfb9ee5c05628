import { choosePhotos, isHeic, takePhoto } from '@/platform/camera'
import { chooseFiles, download, fileName, saveToAlbum } from '@/platform/files'
import { system } from '@/platform/phone'
import { shareFile } from '@/platform/shareSheet'
import { storage } from '@/platform/storage'
import { mayUseCamera } from './camera'
import { Failure } from '@/utils/failure'
import { alert, toast, whileLoading, unlessGivenUp } from './dialogs'
import { chooseOne, openSheet } from './sheets'

interface Picture {
  url: string
  /** The caption above it. */
  tips?: string
  /** From where it is downloaded to be saved, if not from `url`. */
  download?: string
}

/** The stored setting of phones that keep their photos as HEIC, which must be converted. */
const convertsPhotos = 'convertsPhotos'

/** Lets the user take or choose pictures. */
export async function choosePictures(multiple = false): Promise<File[]> {
  const choice = { accept: 'image/*', multiple }
  // The other systems' own choosers offer the camera.
  if (system !== 'android') return chooseFiles(choice)
  const way = await chooseOne(['拍照', '从相册选择'])
  if (way === 1 && !storage.get(convertsPhotos)) {
    const files = await chooseFiles(choice)
    if (!(await isHeic(files))) return files
    storage.set(convertsPhotos, true)
    await alert('本手机的照片是HEIC格式，须先转换。请再选择一次，以后会自动转换')
  }
  try {
    // The phone takes a moment to turn them into JPEG.
    if (way === 0 && (await mayUseCamera('拍摄图片'))) return await unlessGivenUp('加载中...', takePhoto)
    if (way === 1) return await unlessGivenUp('加载中...', () => choosePhotos(multiple))
  } catch (failure) {
    if (failure instanceof Failure) throw failure
    console.error('photos', failure)
    toast(way === 0 ? '无法使用相机，请从相册选择' : '无法读取所选图片，请重新选择')
  }
  return []
}

/** Shows pictures full screen, starting at one of them; resolves when the user closes them. */
export const preImages = (list: readonly Picture[], current = 0) =>
  openSheet<void>(() => import('./PreImages.vue'), { list, current, offer: (at: number) => offerPicture(list[at]!) })

/** What a long press on a picture offers. */
async function offerPicture(picture: Picture): Promise<void> {
  const chosen = await chooseOne(['保存图片', '分享到微信'])
  if (chosen === 0) await save(picture)
  if (chosen === 1) await share(picture)
}

async function save(picture: Picture): Promise<void> {
  const file = await fetchPicture('保存中...', picture.download ?? picture.url)
  if (!file) return toast('图片下载失败!')
  try {
    await whileLoading('保存中...', () => saveToAlbum(file, nameOf(file)))
    toast('保存成功!', 'success')
  } catch (failure) {
    console.error('album', failure)
    toast('图片保存失败!')
  }
}

async function share({ url }: Picture): Promise<void> {
  const file = await fetchPicture('分享中...', url)
  if (!file) return toast('图片下载失败!')
  // Closing the phone's share sheet is no failure to tell.
  await shareFile(file, nameOf(file)).catch(console.log)
}

const fetchPicture = (wait: string, url: string) =>
  unlessGivenUp(wait, (signal) =>
    download(url, signal).catch((failure: unknown) => {
      console.error('picture', failure)
      return undefined
    }),
  )

const endings: Record<string, string> = { 'image/jpeg': 'jpg', 'image/svg+xml': 'svg' }

function nameOf({ type }: Blob): string {
  return fileName(`图片_${Date.now()}`, endings[type] ?? /^image\/(\w+)/.exec(type)?.[1] ?? 'jpg')
}
