import type { PrintSettings } from '@/store/printTypes'

export type * from '@/store/printTypes'

/** What a bill gives to be printed; the rest is the print kind's settings. */
export interface PrintSource {
  kind: string
  /** By print field key: FClientName, code, sumMoney ... An absent value prints empty, an absent balance "0". */
  values: Record<string, string | number | undefined>
  /** Values that may still be on their way. `arrive` resolves with whether they have come. */
  late?: { keys: readonly string[]; arrive(): Promise<boolean> }
  /** The lines that aren't deleted, by column key. A column that no row knows isn't printed. */
  rows(settings: PrintSettings): PrintRow[]
  /** Bills with a size grid: the same by style, for one column per size. */
  styles?(settings: PrintSettings): PrintStyle[]
  /** Whether the totals on the screen are those that the server has. A sales bill isn't printed if they differ. */
  totalsAgree?(): boolean
}

export type PrintRow = Record<string, string | number>

export interface PrintStyle {
  sizes: { name: string; code: string }[]
  rows: { row: PrintRow; bySize: Record<string, number> }[]
}
