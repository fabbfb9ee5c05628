/*
 * Answers the older form routes by translating them into queries for answer(). The last part of
 * the path picks the report, the form fields become quoted SQL texts under the names that its file
 * knows, and two calls bring the full count, then one page with the totals.
 */
import type { Database } from 'sql.js'
import { answer, type Reply } from './company'

interface Report {
  file: string
  fields: Record<string, string>
}

// The older form routes that still have callers: the report file, and which parameter each form field is to it.
const reports: Record<string, Report> = {
  customerCheckBill: { file: 'LegacyCustomer', fields: { FOrganName: 'customer' } },
  totalStockReport: { file: 'LegacyMovement', fields: { aCode: 'code', aDateStart: 'start', aDateEnd: 'end' } },
  storeStock: {
    file: 'LegacyStock',
    fields: { FOrganName: 'store', FDJGYSName: 'supplier', FMaterialName: 'goods', FCalcuItem01: 'color' },
  },
  suppliersPrice: {
    file: 'LegacySupplierPrice',
    fields: { khFName: 'goods', gysFName: 'supplier', FusePrice: 'lowest', FPrice: 'highest' },
  },
  clothPurchaseBackDetail: {
    file: 'LegacyPurchaseReturn',
    fields: {
      FOrgan1Name: 'store',
      FOrganName: 'supplier',
      FMaterialName: 'goods',
      DateStart: 'start',
      DateEnd: 'end',
    },
  },
}

export function legacyReport(db: Database, path: string, form: URLSearchParams): Reply {
  const report = reports[path.split('/').at(-1) ?? '']
  if (!report) return { success: false, message: '没有这个报表', totalCount: 0, data: [], dataSum: [] }
  // Filters carry a marker of their type in front: "1_" a text, "2_" a date.
  const rep_params = Object.fromEntries(
    Object.entries(report.fields).map(([field, name]) => [
      name,
      `'${(form.get(field) ?? '').replace(/^[012]_/, '').replaceAll("'", "''")}'`,
    ]),
  )
  // Callers count pages from 1 and the query from 0, so pageNum 3 becomes index 2.
  const index = Number(form.get('pageNum') ?? form.get('aPageNum') ?? 1) - 1
  const size = Number(form.get('pageSize') ?? form.get('aPageSize') ?? 20)
  // The same report without a page, so that totalCount covers all matching rows and not just the
  // page sent.
  const count = answer(db, [{ sql: { file: `${report.file}Rep`, rep_params } }], { isOwn: true })
  const reply = answer(
    db,
    [
      { id: 'page', sql: { file: `${report.file}Rep`, rep_params, page: { index, size } } },
      { id: 'sum', sql: { file: `${report.file}Sum`, rep_params } },
    ],
    { isOwn: true },
  )
  if (reply.__result !== 0) return { success: false, message: reply.__msg, totalCount: 0, data: [], dataSum: [] }
  // A query sent without an id is answered under "main", which is where the count's rows are
  // found.
  const rows = (id: string, from = reply) => (from[id] as { rows: unknown[] }).rows
  return { success: true, totalCount: rows('main', count).length, data: rows('page'), dataSum: rows('sum') }
}
