/*
 * Holds the rows of a print settings form as plain data: choices from a list and inputs to fill
 * in. Each row names the member of PrintSettings that it edits, and the type makes a misspelt
 * member fail to compile. choiceRows and inputRows pick and order the rows, with a shorter list
 * for kinds that aren't goods.
 */
import { printKind } from '@/store/printKinds'
import type { PrintSettings } from '../types'

type Member = keyof PrintSettings

export interface ChoiceRow {
  label: string
  member: Member
  options: { label: string; value: string | number }[]
}

export interface InputRow {
  label: string
  member: Member
  type?: 'textarea' | 'qrcode' | 'image'
  number?: true
  placeholder?: string
}

/**
 * Both ends are included, hence the + 1: numbers(0, 3, '行') gives four options, 0行 to 3行, with the
 * bare numbers 0 to 3 as values.
 */
const numbers = (from: number, to: number, unit = ''): ChoiceRow['options'] =>
  Array.from({ length: to - from + 1 }, (_, i) => ({ label: `${from + i}${unit}`, value: from + i }))

const width: ChoiceRow = {
  label: '打印机宽度',
  member: 'pageWidth',
  options: [
    { label: '58mm', value: 58 },
    { label: '80mm', value: 80 },
    { label: '110mm', value: 110 },
    { label: '针式210mm', value: 210 },
    { label: 'AirPrint 210mm', value: 210 },
  ],
}
const copies: ChoiceRow = { label: '打印份数', member: 'pagePortion', options: numbers(1, 3) }
/**
 * The size grid has to stay the first option, since choiceRows removes it by position for kinds
 * without sizes.
 */
const sizes: ChoiceRow = {
  label: '打印方式',
  member: 'sizeMode',
  options: [
    { label: '尺码组模式', value: 'size' },
    { label: '商品汇总', value: 'normal' },
  ],
}
const colours: ChoiceRow = {
  label: '颜色模式',
  member: 'colorMode',
  options: [
    { label: '完整颜色', value: 'all' },
    { label: '简洁模式', value: 'simple' },
  ],
}
const sorting: ChoiceRow[] = [
  {
    label: '打印款号排序',
    member: 'modelSortMode',
    options: [
      { label: '不排序', value: 'no' },
      { label: '按款号 升序(↑)', value: 'modelCodeASC' },
      { label: '按款号 降序(↓)', value: 'modelCodeDESC' },
      { label: '按款名 升序(↑)', value: 'modelNameASC' },
      { label: '按款名 降序(↓)', value: 'modelNameDESC' },
    ],
  },
  { label: '打印款号下空行数', member: 'modelDownRows', options: numbers(0, 3, '行') },
]

export function choiceRows(kind: string, goods: boolean, sorted: boolean): ChoiceRow[] {
  if (!goods) return [width, copies]
  // The row is copied because the constant is shared between calls. A kind that printKind doesn't
  // know keeps both options.
  const ofKind = printKind(kind)?.noSizes ? { ...sizes, options: sizes.options.slice(1) } : sizes
  return [width, ofKind, copies, colours, ...(sorted ? sorting : [])]
}

const title: InputRow = { label: '单据名称', member: 'title' }
const headAndFoot: InputRow[] = [
  { label: '页眉', member: 'pageHeader' },
  { label: '页脚', member: 'pageFooter', type: 'textarea' },
]

export const inputRows = (goods: boolean): InputRow[] =>
  goods
    ? [
        title,
        { label: '二维码1', member: 'QRCode1', type: 'qrcode' },
        { label: '二维码2', member: 'QRCode2', type: 'qrcode' },
        { label: '二维码3', member: 'QRCode3', type: 'qrcode' },
        { label: '图片', member: 'printImage', type: 'image' },
        ...headAndFoot,
      ]
    : [title, ...headAndFoot]

/**
 * Neither list of inputRows contains this row, so a form that needs it has to add it itself.
 */
export const nameLength: InputRow = {
  label: '款号最大长度',
  member: 'modelNameLength',
  number: true,
  placeholder: '请输入款号最大长度（0为不限制长度）',
}
