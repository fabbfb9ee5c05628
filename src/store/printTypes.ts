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
  select: SchemeColumn[]
}

export interface SchemeColumn {
  value: string
  label: string
  /** Dots, eight to a millimetre. */
  width: number
}
