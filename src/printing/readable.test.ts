/*
 * Builds pages from made-up bills of each print kind and reads them back as GBK output, so the
 * printed result is tested and not the steps of the layout. fullBill makes the largest bill of a
 * kind and waysToPrint the settings for it, which the first test goes through one by one. anyPage
 * starts from the same two and changes, shortens and drops parts at random. The last test makes
 * its own size grid and compares the figures read with the quantities put in.
 */
import { expect, it } from 'vitest'
import { columnsOf, startingSettings } from '@/store/printDefaults'
import { printKind, printKinds, type PrintKind } from '@/store/printKinds'
import { figuresUnder, unreadable } from '../../tests/printed'
import { begin, chance, one, random } from '../../tests/walk/chance'
import { builderOf } from './builders'
import { toGbk } from './gbk'
import { buildPage } from './layout'
import type { PrintRow, PrintSettings, PrintSource } from './types'

const name = '温州瓯海锦绣服饰贸易有限公司'
/**
 * With a single row, the subtotal of a size grid is this same number, so the first test can expect
 * it to be the one long figure on the page.
 */
const figure = 15479088.5
const sizes = ['S', 'M', 'L', 'XL', 'XXL', '均码'].map((name, i) => ({ name, code: String(i) }))
const bySize = Object.fromEntries(sizes.map((size) => [size.name, figure]))

/** Every field and column of the kind, as long as it gets. */
function fullBill(kind: string): { source: PrintSource; ticked: string[] } {
  const { header, sums, balances, columns = [] } = builderOf(kind)
  const said = (keys: string[]) =>
    Object.fromEntries(keys.map((key) => [key, /num|price|money|arrears/i.test(key) ? figure : name]))
  const fields = Object.keys({ ...header, ...sums, ...balances, remark: '', PrintTime: '' })
  const fixed = columns.flatMap((part) => Object.keys(part))
  // tableOf leaves out a column that no row has a value for, so the row needs the builder's fixed
  // columns as well as those of the scheme.
  const row = said([...fixed, ...columnsOf(kind).map(({ value }) => value)])
  const source = { kind, values: said(fields), rows: () => [row], styles: () => [{ sizes, rows: [{ row, bySize }] }] }
  return { source, ticked: [...fields, ...fixed] }
}

/** Each paper, and for goods each font with narrow and wide columns, sizes as columns and not. */
function waysToPrint(kind: PrintKind): PrintSettings[] {
  const code = { label: '扫码关注公众号', value: 'https://weixin.example.com/r/'.padEnd(110, 'a') }
  const common: PrintSettings = {
    ...startingSettings(kind),
    title: name,
    pageHeader: name,
    pageFooter: `谢谢\n${name}`,
  }
  const papers = [58, 80, 110, 210].map((pageWidth) => ({ ...common, pageWidth }))
  if (kind.type === 'finance') return papers
  // Two fonts by three widths make six schemes. With four papers and two modes that is 48
  // settings, or 24 for a kind without sizes.
  const schemes = [1, 2].flatMap((fontSize) =>
    [10, 80, 300].map((width) => {
      const select = columnsOf(kind.value).map((column) => ({ ...column, width }))
      return { name: '', fontSize, sizeNumWidth: width, select }
    }),
  )
  const modes = kind.noSizes ? (['normal'] as const) : (['normal', 'size'] as const)
  const codes = { QRCode1: code, QRCode2: code, QRCode3: code }
  return papers.flatMap((paper) =>
    schemes.flatMap((scheme) => modes.map((sizeMode) => ({ ...paper, ...codes, sizeMode, modelSchemeList: [scheme] }))),
  )
}

it.each(printKinds)('no text of a full $value lies on another, passes the edge or breaks a figure', (kind) => {
  const { source, ticked } = fullBill(kind.value)
  for (const settings of waysToPrint(kind)) {
    const page = buildPage(source, settings, ticked)
    expect(unreadable(toGbk(page))).toEqual([])
    const texts = page.match(/(?<=^T( [\d.]+){4} ).*/gm)!.join('\n')
    // A figure parted into 15479 and 088.5 would add two members to the set. Runs of fewer than
    // three characters don't count.
    expect(new Set(texts.match(/\d[\d.]{2,}/g))).toEqual(new Set([String(figure)]))
  }
})

const upTo = (most: number) => Math.ceil(random() * most)
/**
 * The power is drawn first, so that short figures come up as readily as long ones. A single even
 * draw up to 100000 would have five digits nine times in ten.
 */
const anyFigure = () => (chance(0.2) ? -1 : 1) * upTo(10 ** upTo(5))
/**
 * The slice takes at most 27 of the 28 characters, mostly 4 or fewer, and is empty when upTo gives
 * 1.
 */
const anyText = () => (chance(0.3) ? `A${upTo(1e8)}` : name.repeat(2).slice(0, upTo(chance(0.3) ? 28 : 5) - 1))
/**
 * Texts are told from figures by comparison with name, so the row must come from fullBill: another
 * text would turn into a figure.
 */
const changed = (row: PrintRow) =>
  Object.fromEntries(Object.entries(row).map(([key, value]) => [key, value === name ? anyText() : anyFigure()]))

/** Texts and figures of any length, with any fields and columns, in one of the ways to print them. */
function anyPage(kind: PrintKind): string {
  const { source, ticked } = fullBill(kind.value)
  const rows = source.rows({} as PrintSettings).flatMap((row) => [changed(row), changed(row)])
  const styles = rows.map((row) => ({
    sizes,
    rows: [{ row, bySize: { S: anyFigure(), M: anyFigure(), L: anyFigure() } }],
  }))
  const settings = one(waysToPrint(kind))!
  if (chance(0.5)) Object.assign(settings, { title: '单据', pageHeader: anyText() })
  if (chance(0.8)) Object.assign(settings, { QRCode1: undefined, QRCode2: undefined, QRCode3: undefined })
  for (const scheme of settings.modelSchemeList ?? []) {
    scheme.sizeNumWidth = 50
    scheme.select = scheme.select.filter(() => chance(0.5)).map((column) => ({ ...column, width: 40 + upTo(100) }))
  }
  // The chance for fields that aren't in the table's rows: none of them, a few or all.
  const share = one([0, 0.2, 1])!
  const fields = ticked.filter((key) => chance(key in rows[0]! ? 0.5 : share))
  const values = changed(source.values as PrintRow)
  return buildPage({ kind: kind.value, values, rows: () => rows, styles: () => styles }, settings, fields)
}

it.each(printKinds)('any $value can be read', (kind) => {
  begin(printKinds.indexOf(kind))
  for (let at = 0; at < 50; at++) expect(unreadable(toGbk(anyPage(kind)))).toEqual([])
})

it.each([58, 80, 110])('on %i mm, a reader finds each quantity under its size', (pageWidth) => {
  begin(pageWidth)
  const select = columnsOf('FHD1').filter(({ value }) => ['modelCode', 'color', 'num'].includes(value))
  const names = ['S', 'M', 'L', 'XL', 'XXL', '3XL', '4XL', '5XL']
  const sizes = names.map((name, i) => ({ name, code: String(i) }))
  for (let at = 0; at < 50; at++) {
    // A size without a quantity is left out of the object, because its cell prints blank and the
    // reader should find nothing there.
    const quantities = [1, 2, 3].map(() =>
      Object.fromEntries(names.filter(() => chance(0.3)).map((name) => [name, upTo(99)])),
    )
    const modelCode = one(['A', 'AW2024-3365-001'])!
    // These end in figures that would read as a quantity if they were wrapped onto a line of their
    // own.
    const color = one(['深藏青12', '深藏青A 12', '深藏青#12', '牛仔背带裤-2', '连衣裙20881'])!
    const rows = quantities.map((bySize) => ({ row: { modelCode, color, num: 12 }, bySize }))
    const scheme = { name: '', fontSize: one([1, 2])!, sizeNumWidth: 50, select }
    const settings = { ...startingSettings(printKind('FHD1')!), pageWidth, modelSchemeList: [scheme] }
    const source = { kind: 'FHD1', values: {}, rows: () => [], styles: () => [{ sizes, rows }] }
    const page = buildPage(source, { ...settings, sizeMode: 'size' }, [])
    // The last line read is the subtotal, which has no counterpart in the quantities.
    expect(figuresUnder(names, toGbk(page)).slice(0, -1)).toEqual(quantities)
  }
})
