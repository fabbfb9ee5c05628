/*
 * Writes a few base records beside the bills: a kind without small kinds, a jeans kind with its
 * own size group, and papers for the first customer. The writer returns each new key, and the
 * records that hang on it store that key, so parents are written first. Pictures also go to the
 * file store, under the name that their record holds.
 */
import type { FileStore } from '../files'
import type { Books } from './books'

/** Base data that no bill needs and the editors meet. */
export function fillDetails(books: Books, files: FileStore): void {
  fillKinds(books)
  fillPapers(books, files)
}

/** A big kind without small kinds, and jeans, whose sizes are waists. */
function fillKinds({ writer, base }: Books): void {
  // Without FPyName the name itself is stored there, as for the waists '26' to '29'.
  const item = (FKind: number, FCode: string, FName: string, FPyName = FName) =>
    writer.add('bas_Items', { FKind, FCode, FName, FPyName, FIsDeleted: 0, FClosed: 0 })
  item(53, '03', '配饰', 'PS')
  const FSizeGroupKey = item(60, '03', '腰围尺码', 'YWCM')
  for (const [at, waist] of ['26', '27', '28', '29'].entries()) {
    writer.add('bas_SizeGroup', { FSizeGroupKey, FSNCode: `0${at + 1}`, FSizeKey: item(50, waist, waist) })
  }
  const FKey = item(54, '10', '牛仔裤', 'NZK')
  // Uses insert, because the row shares the key of its bas_Items record and needs none of its own.
  // The big kind is looked up by kind number and name joined.
  writer.insert('bas_SmallKind', { FKey, FBKindKey: base.items.get('53下装'), FSizeGroupKey })
}

/** The first customer has left her papers. */
function fillPapers({ writer, base }: Books, files: FileStore): void {
  const FMasterKey = base.customers[0]
  const person = writer.add('bas_RLegalPerson', {
    FMasterKey,
    FName: '林丽',
    FSex: '女',
    FBirthDay: '1982-06-18 00:00:00',
    FJob: '总经理',
    FJobDesc: '采购与门店',
    FNativePlace: '浙江台州',
    FIdCardNO: '330000198206180000',
    FHomeAddr: '杭州市上城区杭海路31号',
    FRemark: '',
  })
  const licence = writer.add('bas_BRLicence', { FMasterKey, FBusinessLicense: '91330000MA00000000' })
  const papers = [
    { FMasterKey: person, FSlot: 0, FFile: 'id-front.svg', title: '身份证正面' },
    { FMasterKey: person, FSlot: 1, FFile: 'id-back.svg', title: '身份证反面' },
    { FMasterKey: licence, FSlot: 0, FFile: 'licence.svg', title: '营业执照' },
    { FMasterKey: licence, FSlot: 1, FFile: 'licence-copy.svg', title: '营业执照副本' },
  ]
  // title is split off because the writer turns properties into columns; it is only drawn on the
  // paper.
  for (const { title, ...picture } of papers) {
    files.put(picture.FFile, paper(title))
    writer.add('bas_Picture', picture)
  }
}

const paper = (title: string) =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 260">
<rect width="400" height="260" rx="16" fill="#dfe9f3"/>
<text x="200" y="140" font-size="36" font-family="sans-serif" text-anchor="middle" fill="#456">${title}（样张）</text></svg>`)
