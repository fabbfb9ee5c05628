import { getNowTime, getUUID, type ChangeRow, type ChangeSet, type UpdateEnvelope } from '@/api/comm'
import { globalData } from '@/store/login'
import { toNumber } from '@/utils/numbers'
import { computedTotals } from './bill'
import type { Bill, Field, LineSet, SentSets, SetName } from './types'

const write = (newValue: unknown) => ({ newValue })
const sorted = { FSorted: { type: 'int' } }

/** One request with everything that a save writes, in the order that the kind declares. */
export function saveRequest(bill: Bill, sets: SentSets): UpdateEnvelope {
  const build: Record<SetName, () => ChangeSet | undefined> = {
    header: () => changeSet(bill.declared.table, 'FFormKey', [headerRow(bill)]),
    state: () => changeSet('com_BillInfo', 'FKey', [stateRow(bill)], sorted),
    cells: () => lineSet('cells'),
    styles: () => lineSet('styles'),
    sizes: () => lineSet('sizes'),
    rows: () => lineSet('rows'),
    settlement: () =>
      sets.settlement?.length ? changeSet('com_SettleList', 'FKey', sets.settlement, sorted) : undefined,
    log: () => changeSet('sys_Logger', 'FKey', logRows(bill, sets)),
  }
  const lineSet = (name: LineSet) => {
    const rows = sets[name]
    const table = bill.declared.tables[name]
    if (!rows || !table) return undefined
    const carried = name === 'cells' || name === 'rows' ? everyLine(bill) : undefined
    return changeSet(table, 'FKey', carried ? rows.map((row) => ({ ...row, ...carried })) : rows, sorted)
  }
  return { list: bill.declared.saves.map((name) => build[name]()).filter((set) => set !== undefined) }
}

const changeSet = (
  __updateTable: string,
  __keyFields: string,
  list: ChangeRow[],
  __fieldINfo: ChangeSet['__fieldINfo'] = {},
): ChangeSet => ({ __updateTable, __keyFields, __fieldINfo, list })

function headerRow(bill: Bill): ChangeRow {
  const { data, kind, declared, extras } = bill
  const { quantity, money } = computedTotals(bill)
  const { FKey, FName } = globalData.userInfo
  const values: Record<string, string | null | undefined> = {
    FCode: data.code,
    FKind: kind.kind,
    FTotalNum: String(quantity),
    FTotalMoney: String(money),
    FUpbuilderKey: FKey,
    FUpbuilder: FName,
    FUpbuildIP: '',
    FUpbuildTime: getNowTime(),
    ...fieldValues(bill),
    ...extras.values?.(),
  }
  const __type = data.stored ? 'update' : 'insert'
  const columns = declared.columns.split(' ').map((column): [string, unknown] => {
    if (column === 'FFormKey') return [column, data.stored ? { value: data.formKey } : write(data.formKey)]
    if (column === '__type') return [column, __type]
    return [column, values[column] === undefined ? undefined : write(values[column])]
  })
  return Object.fromEntries(columns.filter(([, value]) => value !== undefined)) as ChangeRow
}

function fieldValues({ declared, data }: Bill): Record<string, string | null | undefined> {
  return Object.fromEntries(
    declared.header.flatMap((field) => {
      const columns = typeof field.column === 'string' ? [field.column] : (field.column ?? [])
      return columns.map((column) => [column, valueOf(field, data)])
    }),
  )
}

function valueOf(field: Field, data: Bill['data']): string | null | undefined {
  if (field.as === 'party') return data.parties[field.id]!.key || (field.optional ? undefined : '')
  if (field.as === 'date') return field.free ? data.texts[field.id] : data.date
  const text = data.texts[field.id] ?? null
  if ('asNumber' in field && field.asNumber) return String(toNumber(text))
  // A minus alone is no number yet.
  return field.as === 'decimal' && !toNumber(text) ? '0' : text
}

/** An audited bill isn't saved, so the state written is always 0 or 2. */
function stateRow({ data }: Bill): ChangeRow {
  const fresh = !data.stored || !data.statusKey
  const key = (value: string) => (fresh ? write(value) : { value })
  return {
    FFormKey: key(data.formKey),
    FKey: key(data.statusKey || getUUID()),
    FApproveState: write(String(data.approval)),
    __type: fresh ? 'insert' : 'update',
  }
}

const everyLine = ({ declared, data }: Bill) =>
  Object.fromEntries(
    Object.entries(declared.onEveryLine ?? {}).map(([column, id]) => [column, write(data.parties[id]?.key ?? '')]),
  )

function logRows({ data, kind, extras }: Bill, sets: SentSets): ChangeRow[] {
  const entries = data.stored ? (extras.log?.(sets) ?? []) : [{ type: '新建', text: '' }]
  const { FKey, FName } = globalData.userInfo
  const time = getNowTime()
  return (entries.length ? entries : [{ type: '修改', text: '' }]).map(({ type, text }) => ({
    FKey: write(getUUID()),
    FINfoKey: write(data.formKey),
    FModuleFuncIndex: write(kind.logModule ?? String(kind.modules[0])),
    FINfoCode: write(data.code),
    FType: write(type),
    FMsg: write(text),
    FUserKey: write(FKey),
    FUserName: write(FName),
    FTime: write(time),
    __type: 'insert',
  }))
}

/** Asks the ERP to print a stored bill on its own printers. */
export function cloudPrintRequest({ data, kind }: Bill): UpdateEnvelope {
  const row: ChangeRow = {
    FKey: write(getUUID()),
    FFormKey: write(data.formKey),
    FModuleIndex: write(String(kind.modules[0])),
    FRemark: write('5008'),
    FCreateTime: write(`${getNowTime()}.000`),
    FIPadID: write('1'),
    FUserKey: write(globalData.userInfo.FKey),
    __type: 'insert',
  }
  return { list: [changeSet('yun_Print', 'FKey', [row])] }
}
