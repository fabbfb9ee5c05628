import { billKinds, type BillKind } from '@/bill/kinds'

export const isRepair = ({ kind }: BillKind) => kind === billKinds.endSectionRepair.kind

export const hasGrids = ({ entry }: BillKind) => entry === billKinds.endSectionReceipt.entry

export const storeLabel = (kind: BillKind) => (isRepair(kind) ? '出库仓库' : '入库仓库')

/** What the server's files begin with: those for grids and rows alike, and those for one of them. */
export const sharedFilesOf = (kind: BillKind) => (isRepair(kind) ? 'BackPathRePairStorage' : 'BackPathIntoStorage')

export const filesOf = (kind: BillKind) => sharedFilesOf(kind) + (hasGrids(kind) ? '' : '2')
