/*
 * Builds the shared parts of the finance total reports: where rows and totals come from, which
 * filters show, how they are laid out and how rows sort. Report pages call `receivables` or
 * `payables` and spread the result, then add their own cards or columns; `plantTotal` also brings
 * its table columns. The labels in `bar` must match the filter labels, and the sort labels come
 * from the caller, since cards and tables offer different ones.
 */
import { query } from '@/api/comm'
import { preset, salesmen } from '@/report/filters'
import type { TableReport, WheelFilter } from '@/report/types'
import type { KnownRoute } from '@/screens/routes'
import { systemParam } from '@/store/common'
import type { SortFields } from '@/utils/rememberedSort'
import { statementColumns } from './links'
import { customer, named, subtitle, supplier, type Party } from './parties'

/**
 * `as const` keeps 'keep' a literal type; as a plain string it would no longer fit a field that
 * takes only certain words.
 */
const byName = (fields: SortFields) => ({ fields, initial: 'FOrganName DESC', onClear: 'keep' as const })

/**
 * One constant serves every call of `receivables`, which works because the query sits inside
 * `options` and nothing is asked when the module loads.
 */
const nature: WheelFilter = {
  kind: 'wheel',
  label: '客户性质',
  column: 'FClientNature',
  // Captions become text whatever type the server sends, and a failed query rejects to whoever
  // asked for the options.
  options: async () =>
    (await query('GetTypeList.Sql', 'IPHONE_Comm', { $rep_TypeIndex$: '107' })).map(({ FCaption }) => String(FCaption)),
}

/**
 * The key order is also the order of the options on the wheel.
 */
const signs: Record<string, string> = { 结余: '<', 结清: '=', 结欠: '>' }
/**
 * A function, unlike `nature`, so that the system parameter behind `initial` is read on each call
 * of `receivables` and not once at module load.
 */
const balance = (): WheelFilter => ({
  kind: 'wheel',
  label: '余额状态',
  options: () => Object.keys(signs),
  // Picking 结欠 gives "FqmMoney >0", 结清 gives "FqmMoney =0" and 结余 gives "FqmMoney <0".
  term: ({ list: [state] }) => `FqmMoney ${signs[state!]}0`,
  initial: preset(systemParam(82021, 0) === 1 ? '结欠' : ''),
})

/** 客户总应收, as cards or as a table. */
export const receivables = (sortFields: SortFields) => ({
  title: '客户总应收',
  module: subtitle(14011303, customer),
  source: { rows: 'CustomerCheckBillRep.sql', totals: 'CustomerCheckBillSum.sql', type: 'IPHONE_Comm' },
  filters: [named(customer), nature, salesmen('FTRManName'), balance()],
  bar: [
    ['客户', '客户性质'],
    ['业务员', '余额状态'],
  ],
  sort: byName(sortFields),
  roundsTotals: true as const,
})

/** 供应商总应付, as cards or as a table. */
export const payables = (sortFields: SortFields, list: Party['list'] = supplier.list) => ({
  title: '供应商总应付',
  module: subtitle(14011404, supplier),
  source: { rows: 'SuppliersCheckBillRep.sql', totals: 'SuppliersCheckBillSum.sql', type: 'IPHONE_Comm' },
  filters: [named({ ...supplier, list })],
  bar: [['供应商']],
  sort: byName(sortFields),
  countLabel: '合计笔数:',
  totals: [
    { label: '总应付款:', field: 'FysMoney' },
    { label: '总计付款:', field: 'FskMoney' },
    { label: '期末付款:', field: 'qmyyk' },
  ],
  reloadOnShow: true as const,
})

/** What is owed to those who work for the company. */
export const plantTotal = (party: Party, stem: string, statement: KnownRoute) =>
  ({
    source: { rows: `${stem}Rep.Sql`, totals: `${stem}Sum.Sql`, type: 'IPHONE_COMM' },
    filters: [named(party)],
    bar: [[party.label]],
    sort: {
      fields: {
        [party.label]: 'FOrganName',
        区域: 'FAearName',
        联系人: 'FLinkMan',
        应付金额: 'FYfMoney',
        已付金额: 'FSfMoney',
        期末应付款: 'FQmYfMoney',
      },
      initial: 'FOrganName DESC',
      onClear: { order: 'FOrganName ASC' },
    },
    frozen: ['FOrganName'],
    columns: [
      { field: 'FOrganName', label: party.label },
      { field: 'FAearName', label: '区域' },
      { field: 'FLinkMan', label: '联系人' },
      { field: 'FLinkTel', label: '联系电话' },
      { field: 'FYfMoney', label: '应付金额', total: true },
      { field: 'FSfMoney', label: '已付金额', total: true },
      { field: 'FQmYfMoney', label: '期末应付款', total: true },
      ...statementColumns(party, statement),
    ],
  }) satisfies Partial<TableReport>
