/** What a bill gives to be printed; the rest is the print kind's settings. */
export interface PrintSource {
  kind: string
  /** By print field key: FClientName, code, sumMoney ... An absent value prints empty, an absent balance "0". */
  values: Record<string, string | number | undefined>
  /** The lines that aren't deleted, by column key. A column that no row knows isn't printed. */
  rows(settings: PrintSettings): PrintRow[]
  /** Bills with a size grid: the same by style, for one column per size. */
  styles?(settings: PrintSettings): PrintStyle[]
  /** The totals shown are those that the server has stored; asked of the kinds that refuse a doubtful bill. */
  totalsAgree?(): boolean
}

export type PrintRow = Record<string, string | number>

export interface PrintStyle {
  sizes: { name: string; code: string }[]
  rows: { row: PrintRow; bySize: Record<string, number> }[]
}

export type PrintType = 'sale' | 'saleOnlyNum' | 'salePriceNum' | 'finance'

export interface PrintKind {
  value: string
  label: string
  type: PrintType
}

/** How one print kind prints. Kinds of type finance have the first six members only. */
export interface PrintSettings {
  /** Millimetres. */
  pageWidth: number
  pagePortion: number
  title: string
  pageHeader: string
  pageFooter: string
  /** The footer ends every copy, else only the last. */
  pageFooterFit: boolean

  sizeMode?: 'normal' | 'size'
  colorMode?: 'all' | 'simple'
  QRCode1?: QRCode
  QRCode2?: QRCode
  QRCode3?: QRCode
  /** Kept for the user, printed nowhere yet. */
  printImage?: Picture
  /** The most characters of a style's code or name; 0 for no limit. */
  modelNameLength?: number
  modelSchemeName?: string
  modelSchemeCurrent?: number
  modelSchemeList?: Scheme[]

  /** Type sale only. */
  modelSortMode?: string
  modelDownRows?: number
}

export interface QRCode {
  /** The caption under it. */
  label: string
  value: string
}

export interface Picture {
  /** Above this brightness a dot stays white. */
  threshold: number
  /** Kept for earlier versions; the picture is in `url`. */
  imageData: number[]
  url: string
  width: number
  height: number
}

export interface Scheme {
  name: string
  /** 1 small, 2 large. */
  fontSize: number
  sizeNumWidth: number
  select: Column[]
}

export interface Column {
  value: string
  label: string
  /** Dots, eight to a millimetre. */
  width: number
}
