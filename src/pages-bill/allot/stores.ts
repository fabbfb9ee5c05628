/*
 * Describes the two warehouses of a transfer, with the checks, column names and print values that
 * go with them. Each field is known by a short id, 'out' or 'in', and the checks and `printed`
 * refer to it by that id.
 */
import { differ, need, party } from '@/bill/header/fields'
import type { Bill, Field } from '@/bill/types'

const picker = '/pages-bill/endSection/select_store'
/**
 * Both fields and `checks` hold this same check, so the message is written once.
 */
const notSame = differ('out', 'in', '调出仓库与调入仓库不能相同')

/** Both editions: the warehouse that the goods leave, and the one in which they arrive. */
export const outStore: Field = party('out', '调出仓库', {
  picker,
  event: 'storeDataOut',
  column: 'FOrgan1Key',
  from: 'FOutStoreKey',
  names: { name: 'FOutStoreName', code: 'FOutStoreCode' },
  standard: { type: 'outstore', stem: 'FOrgan1' },
  refusedBy: notSame,
})

export const inStore: Field = party('in', '调入仓库', {
  picker,
  event: 'storeDataIn',
  column: 'FOrgan2Key',
  from: 'InStoreKey',
  names: { name: 'FInStoreName', code: 'FInStoreCode' },
  standard: { type: 'instore', stem: 'FOrgan2' },
  refusedBy: notSame,
})

export const checks = [need('out', '请选择调出仓库'), need('in', '请选择调入仓库'), notSame]

export const addNeeds = [need('out', '请先选择调出仓库')]

export const columns =
  'FFormKey FCode FFormDate FOrgan1Key FOrgan2Key FRemark FKind FTotalNum FTotalMoney' +
  ' FUpbuilderKey FUpbuilder FUpbuildIP FUpbuildTime __type'

/**
 * The `!` checks nothing at run time: reading `name` throws if either party is absent.
 */
export const printed = ({ data }: Bill) => ({ outStore: data.parties.out!.name, inStore: data.parties.in!.name })
