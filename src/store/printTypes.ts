/** How one print kind prints. Kinds of type finance have the first six members only. */
export interface PrintSettings {
  /** Millimetres. */
  pageWidth: number
  pagePortion: number
  title: string
  pageHeader: string
  pageFooter: string
  /** The footer stands at the end of every copy; otherwise only of the last one. */
  pageFooterFit: boolean

  sizeMode?: 'normal' | 'size'
  colorMode?: 'all' | 'simple'
  QRCode1?: QRCode
  QRCode2?: QRCode
  QRCode3?: QRCode
  /** The user can choose it, but it isn't printed yet. */
  printImage?: Picture
  /** The most characters of a style's code or name; 0 for no limit. */
  modelNameLength?: number
  modelSchemeName?: string
  modelSchemeCurrent?: number
  modelSchemeList?: Scheme[]

  /** Only for kinds of type sale. */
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
  /** A member of the stored record that nothing here reads: the picture is in `url`. */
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
