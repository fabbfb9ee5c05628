import { printKind, type PrintKind, type PrintType } from './printKinds'
import type { Picture, PrintSettings, QRCode, Scheme, SchemeColumn } from './printTypes'

/** Columns of the goods schemes, with the widths they start at. */
const columns = {
  modelCode: { label: '款号', width: 90 },
  modelName: { label: '款名', width: 110 },
  color: { label: '颜色', width: 80 },
  unit: { label: '单位', width: 80 },
  num: { label: '数量', width: 80 },
  price: { label: '单价', width: 80 },
  discount: { label: '折扣', width: 80 },
  money: { label: '金额', width: 80 },
  cmNum: { label: '床次', width: 80 },
  wjNum: { label: '未交活', width: 80 },
  backGroupName: { label: '返修小组', width: 100 },
  backWork: { label: '返工工艺', width: 100 },
  backLevel: { label: '返修品级', width: 100 },
  modelRemark: { label: '备注', width: 100 },
}

type ColumnKey = keyof typeof columns

const column = (value: ColumnKey): SchemeColumn => ({ value, ...columns[value] })

/** An emptied, zero or negative width would print the next column over this one. */
export const usableWidth = ({ value, width }: SchemeColumn): number =>
  Number(width) > 0 ? Number(width) : (columns[value as ColumnKey]?.width ?? 80)

export const startingSizeWidth = 50

const ownColumns: Record<'receipt' | 'repair' | 'priced', ColumnKey[]> = {
  receipt: ['cmNum', 'wjNum'],
  repair: ['cmNum', 'backGroupName', 'backWork', 'backLevel'],
  priced: ['price', 'money'],
}

/** The columns that a scheme of the kind can hold, in the order in which they print. */
export function columnsOf(kind: string): SchemeColumn[] {
  const own = ownColumns[printKind(kind)?.finishing ?? 'priced']
  const keys: ColumnKey[] = ['modelCode', 'modelName', 'color', 'unit', 'num', ...own, 'modelRemark']
  return keys.map(column)
}

const firstColumns: Record<Exclude<PrintType, 'finance'>, ColumnKey[]> = {
  sale: ['modelCode', 'modelName', 'num', 'price', 'discount', 'money'],
  saleOnlyNum: ['modelCode', 'modelName', 'num'],
  salePriceNum: ['modelCode', 'modelName', 'num', 'price', 'money'],
}

const firstScheme = '默认方案'

export const noCode = (): QRCode => ({ label: '', value: '' })
export const noPicture = (): Picture => ({ threshold: 180, imageData: [], url: '', width: 0, height: 0 })

/** What a kind prints like until the user changes it. Each login stores it: another default reaches no phone in use. */
export function startingSettings({ type, label }: PrintKind): PrintSettings {
  const common: PrintSettings = {
    pageWidth: 58,
    pagePortion: 1,
    title: label,
    pageHeader: '',
    pageFooter: '',
    pageFooterFit: true,
  }
  if (type === 'finance') return common
  const scheme: Scheme = {
    name: firstScheme,
    fontSize: 1,
    sizeNumWidth: startingSizeWidth,
    select: firstColumns[type].map(column),
  }
  return {
    ...common,
    sizeMode: 'normal',
    colorMode: 'all',
    QRCode1: noCode(),
    QRCode2: noCode(),
    QRCode3: noCode(),
    printImage: noPicture(),
    modelNameLength: 0,
    modelSchemeName: firstScheme,
    modelSchemeCurrent: 0,
    modelSchemeList: [scheme],
    ...(type === 'sale' && { modelSortMode: 'no', modelDownRows: 0 }),
  }
}
