/*
 * Lists, adds and removes the files attached to a bill. Adding runs in a fixed order: pictures are
 * compressed, files are uploaded one by one, the server checks each against the bill, and only
 * then does a single change set write the records. An upload or check that fails therefore ends
 * the work before any record exists. Adding and removing both hand `outcomeOf` a second function,
 * which reads the bill's list again to see whether the change is there.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { envelopeOf, getNowTime, getUUID, keyOf, query, setCommData, upCommData, type ChangeRow } from '@/api/comm'
import { upload, uploadFailure } from '@/api/files'
import { unlessGivenUp } from '@/components/dialogs'
import { compressed } from '@/platform/pictures'
import { changeSet } from '@/saving/changeSets'
import { outcomeOf, runWrite, type Outcome } from '@/saving/outcome'
import { deletion, sameKey } from '@/saving/records'
import { globalData } from '@/store/login'
import { stringIn, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'

export interface Attachment {
  key: string
  /** The name under which the file service keeps it. */
  file: string
  caption: string
  /** KB. */
  size: string
  uploader: string
  /**
   * Already formatted for reading, so it isn't fit for parsing as a date.
   */
  time: string
}

export async function loadAttachments(billKey: string, signal?: AbortSignal): Promise<Attachment[]> {
  const params = { $rep_MasterKey$: quoted(billKey) }
  return (await query('AttachFiles_RepList.Sql', 'IPHONE_Comm', params, { signal })).map(attachmentOf)
}

function attachmentOf(row: Row): Attachment {
  const text = (column: string) => stringIn(row, column)
  return {
    key: text('FKey'),
    file: text('FRFileName'),
    caption: text('FCaption'),
    size: text('FFileSize'),
    uploader: text('FUpbuilder'),
    time: formatTime(text('FUpbuildTime')),
  }
}

/** The server's 2024-05-06 09:05.07.123 as it is read aloud. */
export function formatTime(text: string): string {
  // A dot or a colon may stand before the seconds, and what follows them is dropped. A text of
  // another form, such as an empty one, comes back unchanged.
  const [, year, month, day, hour, minute, second] = /^(\d+)-(\d+)-(\d+) (\d+):(\d+)[.:](\d+)/.exec(text) ?? []
  return year ? `${year}年${month}月${day}日 ${hour}点${minute}分${second}秒` : text
}

/**
 * Without a dot `lastIndexOf` gives -1, so the slice starts at 0 and the whole name is the ending.
 * That is why `isPicture` asks for a dot first: a file named just `png` is no picture.
 */
const ending = (file: string) => file.slice(file.lastIndexOf('.') + 1)

export const isPicture = (file: string) => file.includes('.') && /^(jpe?g|png|gif|bmp|webp)$/i.test(ending(file))

export const labelOf = (file: string) => ending(file).toUpperCase()

interface Bill {
  key: string
  code: string
}

/** Uploads files and attaches them to the bill, all or none; gives what to tell when one can't be uploaded. */
export async function attach(bill: Bill, files: File[], type: 'image' | 'files'): Promise<string> {
  const uploads = await unlessGivenUp('上传中...', (signal) => uploadAll(bill, files, type, signal))
  // A string is the message for the user, and it leaves here before any record is made.
  if (typeof uploads === 'string') return uploads
  const caption = captionOf(bill.code, new Date())
  const records = uploads.map((uploaded) => recordOf(bill.key, caption, uploaded))
  // All records travel in one request, so the key of the first stands for the rest. This needs at
  // least one file.
  const isStored = async () => isAttached(bill.key, keyOf(records[0]!))
  const words = { wait: '保存中...', done: '附件保存成功!', failed: '附件保存失败!' }
  await runWrite('保存附件', () => outcomeOf(() => change(records), isStored), words)
  return ''
}

async function uploadAll(
  bill: Bill,
  files: File[],
  type: 'image' | 'files',
  signal: AbortSignal,
): Promise<Uploaded[] | string> {
  const uploads: Uploaded[] = []
  try {
    // What is no picture is told before the first one goes.
    const ready: File[] = []
    for (const file of files) ready.push(type === 'image' ? await compressed(file) : file)
    // One after the other: each gets only the time that a slow line needs for it alone.
    for (const file of ready) {
      // Given up: nobody hears of it.
      if (signal.aborted) return uploads
      uploads.push(await send(file, type))
    }
  } catch (failure) {
    return uploadFailure(failure, type === 'image' ? '图片上传失败!' : '文件上传失败!')
  }
  try {
    // Waits for the loop above, as a check needs both the stored name and the digest. A single
    // refusal is enough to give up all files.
    await Promise.all(uploads.map((uploaded) => check(bill.key, uploaded, signal)))
  } catch {
    return '图片上传失败!'
  }
  return uploads
}

export function removeAttachment(billKey: string, key: string): Promise<Outcome> {
  // The removal has worked when the bill's list no longer has the key.
  const isGone = async () => !(await isAttached(billKey, key))
  const words = { done: '删除成功!', failed: '删除失败!' }
  return runWrite('删除', () => outcomeOf(() => change([deletion(key)]), isGone), words)
}

const isAttached = async (billKey: string, key: string) =>
  (await loadAttachments(billKey)).some((attachment) => sameKey(attachment.key, key))

interface Uploaded {
  stored: string
  md5: string
  /** KB. */
  size: number
}

async function send(file: File, type: 'image' | 'files'): Promise<Uploaded> {
  const { file: stored } = await upload(file, type)
  // The digest and the size are those of the file as it was sent, so a picture's are taken after
  // compression. The size is rounded: 1536 bytes are 1.5 KB and become 2, while fewer than 512
  // bytes become 0.
  return { stored, md5: await digest(file), size: Math.round(file.size / 1024) }
}

const piece = 4 * 1024 * 1024

/** Piece by piece, so that a large file neither fills the memory nor stops the screen. */
async function digest(file: File): Promise<string> {
  const hash = md5.create()
  // `slice` stops at the end of the file, so 10 MB are read as 4, 4 and 2. The pieces must be
  // hashed in order. An empty file skips the loop and gets the digest of no bytes.
  for (let at = 0; at < file.size; at += piece) {
    hash.update(new Uint8Array(await file.slice(at, at + piece).arrayBuffer()))
  }
  return bytesToHex(hash.digest())
}

/** The server refuses a file that the bill has already. */
function check(billKey: string, { stored, md5 }: Uploaded, signal: AbortSignal) {
  const rep_params = { $rep_MasterKey$: quoted(billKey), $rep_File$: quoted(stored), $rep_FileMd5$: quoted(md5) }
  return setCommData(envelopeOf({ file: 'AttachFilesSaveCheck.Sql', type: 'IPHONE_Comm', rep_params }), { signal })
}

/** XS001_240506_0905 */
export function captionOf(billCode: string, now: Date): string {
  // The remainder shortens the year, 2024 to 24, and leaves the smaller numbers alone; padding
  // turns 5 into 05.
  const two = (n: number) => String(n % 100).padStart(2, '0')
  // `getMonth` counts from 0, so May comes as 4 and is written as 05.
  const date = [now.getFullYear(), now.getMonth() + 1, now.getDate()].map(two).join('')
  return `${billCode}_${date}_${two(now.getHours())}${two(now.getMinutes())}`
}

function recordOf(billKey: string, caption: string, { stored, md5, size }: Uploaded): ChangeRow {
  const { FKey, FName } = globalData.userInfo
  return {
    FMasterKey: { newValue: billKey },
    FKey: { newValue: getUUID() },
    FCaption: { newValue: caption },
    FRFileName: { newValue: stored },
    FMd5: { newValue: md5 },
    FFileSize: { newValue: String(size) },
    FRemark: { newValue: '' },
    FUpbuilderKey: { newValue: FKey },
    FUpbuilder: { newValue: FName },
    FUpbuildIP: { newValue: 'IPHONE用户' },
    FUpbuildTime: { newValue: getNowTime() },
    __type: 'insert',
  }
}

/**
 * Inserts and deletions both pass through here; the rows themselves say which they are.
 */
const change = (list: ChangeRow[]) => upCommData({ list: [changeSet('com_AttachFiles', list)] })
