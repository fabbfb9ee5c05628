import { uploadFailure, uploadPicture } from '@/api/files'
import { toast, unlessGivenUp } from '@/components/dialogs'
import { Failure } from '@/utils/failure'

/** Stores a picture on the server; gives nothing when that fails, which the user reads, or when he gives it up. */
export async function sendPicture(
  photo: File,
  { wait = '上传中...', formats }: { wait?: string; formats?: readonly string[] } = {},
) {
  try {
    return await unlessGivenUp(wait, () => uploadPicture(photo, formats))
  } catch (failure) {
    if (!(failure instanceof Failure)) toast(uploadFailure(failure, '图片上传失败!'))
    return undefined
  }
}
