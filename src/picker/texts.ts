import { globalData } from '@/store/login'
import type { Row } from '@/utils/rows'
import type { Facts, RowText } from './types'

/** 甲 (001) */
export const named = (name: unknown, code: unknown) => `${name ?? ''}${code ? ` (${code})` : ''}`

/** Puts the facts on lines, two on each. */
export const twoByTwo = (facts: Facts): Facts[] =>
  Object.entries(facts).flatMap((_, at, all) => (at % 2 ? [] : [Object.fromEntries(all.slice(at, at + 2))]))

/** One edition sells materials, on the screens that are made for styles. */
const sellsMaterials = () => (globalData.SysVer.FSysVerNum ?? '').includes('WZ_Q7_LKD')

/** What a style is called in this edition: its subject, code and name. */
export const styleWords = () =>
  sellsMaterials()
    ? { subject: '材料', code: '材料编号', name: '材料名称' }
    : { subject: '款号', code: '款号', name: '款名' }

export const styleText = (style: Row, words: ReturnType<typeof styleWords>, pictured = true): RowText => ({
  title: `${words.name}: ${style.FName ?? ''}`,
  facts: [{ [`${words.code}: `]: style.FCode }],
  pictures: pictured
    ? {
        name: String(style.FName ?? ''),
        code: String(style.FCode ?? ''),
        files: [style.FPhoto1Path, style.FPhoto2Path],
      }
    : undefined,
})
