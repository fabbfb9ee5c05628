import type { Database } from 'sql.js'
import { answer, type Reply } from './company'

// The older form routes that still have callers, each a report file whose parameters are the form's fields.
const reports: Record<string, string> = {
  customerCheckBill: 'LegacyCustomer',
  totalStockReport: 'LegacyMovement',
  storeStock: 'LegacyStock',
  suppliersPrice: 'LegacyStock',
  clothPurchaseBackDetail: 'LegacyStock',
}

export function legacyReport(db: Database, path: string, form: URLSearchParams): Reply {
  const report = reports[path.split('/').at(-1) ?? '']
  if (!report) return { success: false, message: '没有这个报表', totalCount: 0, data: [], dataSum: [] }
  // Filters carry a marker of their type in front: "1_" a text, "2_" a date.
  const rep_params = Object.fromEntries([...form].map(([name, value]) =>
    [name, `'${value.replace(/^[012]_/, '').replaceAll('\'', '\'\'')}'`]))
  const index = Number(form.get('pageNum') ?? form.get('aPageNum') ?? 1) - 1
  const size = Number(form.get('pageSize') ?? form.get('aPageSize') ?? 20)
  const count = answer(db, [{ sql: { file: `${report}Rep`, rep_params } }])
  const reply = answer(db, [
    { id: 'page', sql: { file: `${report}Rep`, rep_params, page: { index, size } } },
    { id: 'sum', sql: { file: `${report}Sum`, rep_params } },
  ])
  if (reply.__result !== 0) return { success: false, message: reply.__msg, totalCount: 0, data: [], dataSum: [] }
  const rows = (id: string, from = reply) => (from[id] as { rows: unknown[] }).rows
  return { success: true, totalCount: rows('main', count).length, data: rows('page'), dataSum: rows('sum') }
}
