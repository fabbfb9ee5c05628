import { fileAddress, uploadFailure, uploadPicture } from '@/api/files'
import { run } from '@/api/comm'
import { toast, whileLoading } from '@/components/dialogs'
import { choosePictures, preImages } from '@/components/pictures'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'

export interface StylePictures {
  name: string
  code: string
  /** The stored names of the first and the second picture; either can be missing. */
  files: readonly [first: unknown, second: unknown]
}

/** Shows the pictures of a style, the tapped one (1 or 2) first. */
export function previewStyle({ name, code, files }: StylePictures, tapped = 1): Promise<void> {
  const present = files.filter(Boolean).map((file) => ({ url: fileAddress(String(file)), tips: `${name} (${code})` }))
  if (!present.length) return Promise.resolve()
  return preImages(present, present.length > 1 ? tapped - 1 : 0)
}

/** Makes a stored file the first (1) or second picture of a style; an empty name takes the picture away. */
export function linkStylePicture(styleKey: string, current: number, file: string) {
  const record = current === 1 ? 'UpLoadMaterialPic.Sql' : 'UpLoadMaterialPic2.Sql'
  return run(record, 'IPAD', { $rep_Key$: quoted(styleKey), $rep_File$: quoted(file) })
}

/** Replaces the first or second picture of a style; gives its stored name, or nothing when that came to nothing. */
export async function replaceStylePicture(styleKey: string, current: number): Promise<string | undefined> {
  const [photo] = await choosePictures()
  if (!photo) return undefined
  try {
    const stored = await whileLoading('上传中...', async () => {
      const { file } = await uploadPicture(photo)
      await linkStylePicture(styleKey, current, file)
      return file
    })
    toast('图片上传成功!', 'success')
    return stored
  } catch (failure) {
    // Of a refusal the user has read in the request's own dialog.
    if (!isTold(failure)) toast(uploadFailure(failure, '图片上传失败!'))
    return undefined
  }
}
