import { createHmac } from 'node:crypto'
import type { Database } from 'sql.js'
import { answer, type Reply } from './company'
import type { Row } from './encoder'
import type { FileStore } from './files'
import { installation } from './installation'
import { pdf } from './pdf'

interface Document {
  title: string
  facts: [string, unknown][]
  columns: [string, string][]
  rows: Row[]
}

/** The share service: a signed request for a bill or a statement, answered with the address of a document. */
export function shareDocument(
  { db, files }: { db: Database; files: FileStore },
  query: URLSearchParams,
  request: Record<string, unknown>,
): Reply {
  const { share } = installation
  const sign = createHmac('sha1', share.appKey)
    .update(share.appId + query.get('timestamp'))
    .digest('base64')
  // The signature travels unescaped, so its "+" arrive as blanks.
  const sent = (query.get('sign') ?? '').replaceAll(' ', '+')
  if (query.get('appid') !== share.appId || query.get('appkey') !== share.appKey || sent !== sign) {
    return { code: 401, file: '', msg: '签名无效' }
  }
  const found = request.startdate ? statement(db, request) : bill(db, request)
  if (!found) return { code: 404, file: '', msg: '没有可分享的单据' }
  const [ending, bytes] = render(found, String(request.filetype))
  return { code: 0, file: `${share.address}/image/${files.add(`share${ending}`, bytes)}`, msg: '' }
}

function rows(db: Database, file: string, parameters: Record<string, unknown>): Row[] {
  const rep_params = Object.fromEntries(
    Object.entries(parameters).map(([name, value]) => [name, `'${String(value).replaceAll("'", "''")}'`]),
  )
  const reply = answer(db, [{ sql: { file, rep_params } }])
  return (reply.main as { rows: Row[] } | undefined)?.rows ?? []
}

function bill(db: Database, request: Record<string, unknown>): Document | undefined {
  const [head] = rows(db, 'ShareBill', { key: request.formkey })
  if (!head) return undefined
  if (head.FTable === 'fin_Finance') return moneyBill(db, head)
  return {
    title: `单据 ${head.FCode}`,
    facts: [
      ['往来单位', head.FOrganName],
      ['日期', head.FBillDate],
      ['数量', head.FTotalNum],
      ['金额', head.FTotalMoney],
      ['备注', head.FRemark],
    ],
    columns: [
      ['FMaterialCode', '款号'],
      ['FMaterialName', '款名'],
      ['FColorName', '颜色'],
      ['FSizeName', '尺码'],
      ['FNum', '数量'],
      ['FPrice', '单价'],
      ['FMoney', '金额'],
    ],
    rows: rows(db, 'ShareLines', { key: request.formkey }),
  }
}

function moneyBill(db: Database, head: Row): Document {
  return {
    title: `单据 ${head.FCode}`,
    facts: [
      ['往来单位', head.FOrganName],
      ['日期', head.FBillDate],
      ['账户', head.FAccountName],
      ['金额', head.FTotalMoney],
      ['备注', head.FRemark],
    ],
    columns: [
      ['FItemName', '项目'],
      ['FItemType', '性质'],
      ['FMoney', '金额'],
      ['FRemark', '摘要'],
    ],
    rows: rows(db, 'Finance_DetailEdit', { rep_key: head.FFormKey }),
  }
}

function statement(db: Database, request: Record<string, unknown>): Document {
  const lines = rows(db, 'ShareStatement', { key: request.formkey, start: request.startdate, end: request.enddate })
  return {
    title: `对账单 ${lines[0]?.FOrganName ?? ''}`,
    facts: [
      ['起', request.startdate],
      ['止', request.enddate],
    ],
    columns: [
      ['FBillDate', '日期'],
      ['FCode', '单号'],
      ['FARMoney', '应收'],
      ['FReceivedMoney', '收款'],
      ['FAPMoney', '应付'],
      ['FPaidMoney', '付款'],
    ],
    rows: lines,
  }
}

function render(document: Document, form: string): [ending: string, bytes: Buffer] {
  const { title, facts, columns, rows } = document
  const lines = [
    title,
    ...facts.map(([name, value]) => `${name}：${value ?? ''}`),
    '',
    columns.map(([, name]) => name).join('  '),
    ...rows.map((row) => columns.map(([column]) => row[column] ?? '').join('  ')),
  ]
  if (form === '1') return ['.pdf', pdf(lines)]
  if (form === '3') return ['.svg', Buffer.from(picture(lines))]
  const cells = (tag: string, values: unknown[]) =>
    `<tr>${values.map((value) => `<${tag}>${escape(value)}</${tag}>`).join('')}</tr>`
  const page = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escape(title)}</title><style>body{font:16px sans-serif;margin:16px}table{border-collapse:collapse}
td,th{border:1px solid #ccc;padding:4px 8px}</style><h1>${escape(title)}</h1>
${facts.map(([name, value]) => `<p>${escape(name)}：${escape(value)}</p>`).join('')}
<table>${cells(
    'th',
    columns.map(([, name]) => name),
  )}
${rows
  .map((row) =>
    cells(
      'td',
      columns.map(([column]) => row[column]),
    ),
  )
  .join('\n')}</table></html>`
  return [form === '2' ? '.xls' : '.html', Buffer.from(page)]
}

function picture(lines: string[]): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="${lines.length * 28 + 40}" font-family="sans-serif"
font-size="18"><rect width="100%" height="100%" fill="#fff"/>
${lines.map((line, index) => `<text x="24" y="${index * 28 + 40}">${escape(line)}</text>`).join('\n')}</svg>`
}

function escape(value: unknown): string {
  return String(value ?? '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
}
