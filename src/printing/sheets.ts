/** The measures that a page keeps to, in dots. */
export interface Sheet {
  paper: number
  /** How far the printer's head reaches. */
  head: number
  /** The width that is divided into the places of fields, totals and codes. */
  width: number
  /** Where rows start and end. */
  left: number
  right: number
  /** The least distance between texts. */
  gap: number
  /** Titles and QR codes are arranged anew, too, instead of in their usual places. */
  anew: boolean
}

/** How far the head reaches, by the width of the paper in millimetres: mostly not to its edge, the widest beyond it. */
const heads: Record<number, number> = { 58: 384, 80: 576, 110: 832, 210: 1728 }

const air = 12

/**
 * A bill is laid out on the first of these sheets that has room for all its texts: the usual one, the same with some
 * air between texts, and one that is no wider than the printer's head.
 */
export function sheetsFor(millimetres: number): [Sheet, ...Sheet[]] {
  const paper = millimetres * 8
  const head = heads[millimetres] ?? paper
  const reach = Math.min(paper, head)
  const set = { paper, head, width: paper, left: 40, anew: false }
  return [
    { ...set, right: reach, gap: 0 },
    { ...set, right: paper - air, gap: air },
    { paper, head, width: reach, left: 10, right: reach, gap: air, anew: true },
  ]
}
