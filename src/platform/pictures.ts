/** A file that can't be shown or sent. The message is written for the user. */
export class UnusableFile extends Error {}

/** Longest side, in pixels, of a picture that is uploaded. */
export const uploadSide = 1920
const smallFile = 500 * 1024

const kept = ['jpeg', 'png', 'gif', 'webp', 'bmp']

/** Reduces a photo to what is uploaded: a phone's camera takes far more pixels than a screen shows. */
export async function compressed(file: File, formats: readonly string[] = kept): Promise<File> {
  const picture = await read(file)
  const fits = Math.max(picture.naturalWidth, picture.naturalHeight) <= uploadSide
  if (fits && file.size <= smallFile && formats.includes(file.type.replace('image/', ''))) return file
  const canvas = draw(picture, uploadSide)
  const jpeg = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
  if (!jpeg) throw new UnusableFile('图片过大，无法处理')
  return new File([jpeg], file.name.replace(/(\.[^.]*)?$/, '.jpg'), { type: 'image/jpeg' })
}

/** A small copy that fits into the settings of the device. */
export async function asDataUrl(file: File, side: number): Promise<{ url: string; width: number; height: number }> {
  const canvas = draw(await read(file), side)
  const url = canvas.toDataURL('image/jpeg', 0.85)
  return { url, width: canvas.width, height: canvas.height }
}

async function read(file: File): Promise<HTMLImageElement> {
  const picture = new Image()
  const url = URL.createObjectURL(file)
  picture.src = url
  try {
    await picture.decode()
  } catch {
    throw new UnusableFile('所选文件不是图片，请重新选择')
  } finally {
    URL.revokeObjectURL(url)
  }
  return picture
}

function draw(picture: HTMLImageElement, side: number): HTMLCanvasElement {
  const { naturalWidth: width, naturalHeight: height } = picture
  const scale = Math.min(1, side / Math.max(width, height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(width * scale))
  canvas.height = Math.max(1, Math.round(height * scale))
  const pen = canvas.getContext('2d')
  if (!pen) throw new UnusableFile('图片过大，无法处理')
  // JPEG knows no transparency and would turn it black.
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}
