/** What a page keeps to, in dots. */
export interface Sheet {
  paper: number
  /** How far the printer's head reaches. */
  head: number
  /** By which places are shared out. */
  width: number
  /** Where rows start and end. */
  left: number
  right: number
  /** The least distance between texts. */
  gap: number
  /** Titles and QR codes get places of their own, too. */
  anew: boolean
}

/** By the width of the paper in millimetres: most heads end short of its edge, the widest pass it. */
const heads: Record<number, number> = { 58: 384, 80: 576, 110: 832, 210: 1728 }

const air = 12

/**
 * A bill goes on the first of these sheets that holds all its texts: as bills are set, the same with some air between
 * texts, and one no wider than the printer's head.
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
