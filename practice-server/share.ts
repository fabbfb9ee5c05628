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

const quoted = (value: unknown) => `'${String(value).replaceAll("'", "''")}'`

function rows(db: Database, file: string, parameters: Record<string, unknown>): Row[] {
  const rep_params = Object.fromEntries(Object.entries(parameters).map(([name, value]) => [name, quoted(value)]))
  const reply = answer(db, [{ sql: { file, rep_params } }], { isOwn: true })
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

const partnerStatement = {
  build: 'ShareStatementExecTmp',
  column: 'FKey',
  columns: {
    FFormDate: '日期',
    FCode: '单号',
    FCaption: '类型',
    FMaterialCode: '货号',
    FNum: '数量',
    FPrice: '单价',
    FMoney: '金额',
    FSFMoney: '收付',
    FXJMoney: '结欠',
  },
}
const accountStatement = {
  build: 'CashBankInAndOutDetailAccChk_ExecTmp',
  column: 'FOrganKey',
  columns: {
    FAccName: '账户',
    FBillDate: '日期',
    FBillCode: '单号',
    FBillKind: '类型',
    FComeGoOrganName: '往来单位',
    FBqMoney: '金额',
    FQmMoney: '余额',
  },
}

/** The lines that the statement's screen shows. Without a key it is that of all accounts. */
function statement(db: Database, { formkey, startdate, enddate }: Record<string, unknown>): Document | undefined {
  const ofAll = formkey === "''"
  const [owner] = rows(db, 'ShareOwner', { key: formkey })
  if (!owner && !ofAll) return undefined
  const { build, column, columns } = ofAll || owner?.FOrganKind === 'ZH' ? accountStatement : partnerStatement
  const rep_params = {
    Rep_TempTable: '##share',
    rep_StartDate: quoted(startdate),
    rep_EndDate: quoted(enddate),
    rep_condi: ofAll ? '' : `${column} = ${quoted(formkey)}`,
  }
  const steps = [build, 'ShareStatementRep', 'DeleteTmpTable'].map((file) => ({ id: file, sql: { file, rep_params } }))
  const lines = (answer(db, steps, { isOwn: true }).ShareStatementRep as { rows: Row[] } | undefined)?.rows
  return (
    lines && {
      title: `对账单 ${owner?.FName ?? '全部账户'}`,
      facts: [
        ['起', startdate],
        ['止', enddate],
      ],
      columns: Object.entries(columns),
      rows: lines,
    }
  )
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
