import { fileAddress } from '@/api/files'
import { query, runChange } from '@/api/comm'
import { choosePictures, preImages } from '@/components/pictures'
import { outcomeOf, runWrite } from '@/saving/outcome'
import { quoted } from '@/utils/sql'
import { sendPicture } from './sendPicture'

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
  return runChange(record, 'IPAD', { $rep_Key$: quoted(styleKey), $rep_File$: quoted(file) })
}

/** Replaces the first or second picture of a style; gives its stored name, or nothing when that came to nothing. */
export async function replaceStylePicture(styleKey: string, current: number): Promise<string | undefined> {
  const [photo] = await choosePictures()
  if (!photo) return undefined
  const stored = await sendPicture(photo)
  if (!stored) return undefined
  const { file } = stored
  const isLinked = async () => {
    const linked = await linkedPictures(styleKey)
    return linked && linked[current - 1] === file
  }
  const words = { wait: '上传中...', done: '图片上传成功!', failed: '图片上传失败!' }
  const outcome = await runWrite(
    '上传图片',
    () => outcomeOf(() => linkStylePicture(styleKey, current, file), isLinked),
    words,
  )
  return outcome === 'done' ? file : undefined
}

/** Goods and materials are read through different files. */
async function linkedPictures(styleKey: string): Promise<unknown[] | undefined> {
  for (const record of ['MaterialInfoEdit.Sql', 'RawMaterialInfoEdit.Sql']) {
    const [row] = await query(record, 'IPHONE_Comm', { $rep_key$: quoted(styleKey) })
    if (row) return [row.FPicPath1, row.FPicPath2]
  }
  return undefined
}
