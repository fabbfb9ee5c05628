import { toast } from '@/components/dialogs'
import { datesApart, preset } from '@/report/filters'
import { tempTable } from '@/report/sources'
import type { CardLine, CardReport, FileSource, FilterValues, PickFilter, TableReport } from '@/report/types'
import type { Route } from '@/screens/declared'
import type { KnownRoute } from '@/screens/routes'
import { customer, factory, named, processPlant, shareStatement, subtitle, supplier, type Party } from './parties'
import { daysOf, type Days } from './periods'

/** The statement of a kind of partner. */
interface Statement {
  party: Party
  title: string
  module: number
  /** What the names of its three files begin with. */
  stem: string
  /** The storage key for the name of its temporary table. */
  stored: string
  /** The label of the money that settles a debt. */
  settled: '已收金额' | '已付金额'
}

export const customerStatement: Statement = {
  party: customer,
  title: '客户明细对账',
  module: 25020104,
  stem: 'CustomerDetailAccount',
  stored: 'Khmxdz',
  settled: '已收金额',
}

export const supplierStatement: Statement = {
  party: supplier,
  title: '供应商明细对账',
  module: 12025804,
  stem: 'SupplierDetailAccount',
  stored: 'GYSmxdz',
  settled: '已付金额',
}

export const factoryStatement: Statement = {
  party: factory,
  title: '外发生产明细对账',
  module: 42440005,
  stem: 'PlantFactoryDetailAccount',
  stored: 'wfscmxdz',
  settled: '已付金额',
}

export const processStatement: Statement = {
  party: processPlant,
  title: '二次工艺明细对账',
  module: 42580001,
  stem: 'SecProcessDetailAccount',
  stored: 'ecgymxdz',
  settled: '已付金额',
}

const chosenIn = (values: FilterValues, { label }: Party) => values[label]!.rows?.[0]

/** Shares the statement that the filter bar describes, even if it hasn't been searched for. */
export function shareChosen(party: Party, values: FilterValues): Promise<void> {
  const { FKey: key, FName: name } = chosenIn(values, party) ?? {}
  return shareStatement(party, { key, name }, values.日期!.list as Days)
}

/** The filter for one party. It opens with the name and key that the route gives, but only if it gives both. */
export function oneParty(party: Party, { param }: Route, share: (values: FilterValues) => unknown): PickFilter {
  const [FName, FKey] = [param(party.nameParam), param('key')]
  return {
    ...named(party),
    params: { ...party.list.params, multiple: false },
    initial: preset(FKey && FName, { FKey, FName }),
    beside: { label: '分享到微信', tap: ({ values }) => share(values) },
  }
}

export function period({ param }: Route) {
  const days = () => daysOf(param('month'))
  return datesApart(() => days()[0], { to: () => days()[1], start: '00:00:01' })
}

/** What a statement as table and as cards have in common. Until a partner is chosen, nothing is searched or shared. */
function ofPartner({ party, title, module }: Statement, route: Route) {
  const refuses = (values: FilterValues) => (chosenIn(values, party)?.FKey ? undefined : `请先选择${party.label}!`)
  const partner = oneParty(party, route, (values) => {
    const refusal = refuses(values)
    return refusal ? toast(refusal) : shareChosen(party, values)
  })
  return { title, module: subtitle(module, party), bar: [[party.label], ['日期']], partner, refuses }
}

const filesOf = ({ stem, stored }: Statement, ending: '.sql' | '.Sql', type: string): FileSource => ({
  prepare: tempTable(stored, `${stem}ExecTmp.sql`, type),
  rows: `${stem}Rep${ending}`,
  totals: `${stem}Sum.sql`,
  type,
})

export function statementTable(statement: Statement, route: Route): TableReport {
  const { partner, ...report } = ofPartner(statement, route)
  return {
    ...report,
    source: filesOf(statement, '.Sql', 'IPHONE_COMM'),
    filters: [partner, period(route)],
    frozen: ['FMaterialCode'],
    columns: [
      { field: 'FCode', label: '单据编号' },
      { field: 'FCaption', label: '单据类型' },
      { field: 'FMaterialCode', label: '货号' },
      { field: 'FMaterialName', label: '货名' },
      { field: 'FPrice', label: '货品单价', as: 'number' },
      { field: 'FNum', label: '货品数量', total: true },
      { field: 'FMoney', label: '货品金额', total: true },
      { field: 'FSFMoney', label: statement.settled, total: true },
      { field: 'FTotalMoney', label: '整单金额', total: true },
      { field: 'FXJMoney', label: '结欠金额', total: true },
      { field: 'FFormDate', label: '单据日期', as: 'date' },
      { field: 'FRemark', label: '备注' },
    ],
  }
}

/** `lastLines` are added to the lines that the cards of all statements have. */
export function statementCards(
  statement: Statement,
  route: Route,
  { picker, lastLines }: { picker: KnownRoute; lastLines: CardLine[] },
): CardReport {
  const { partner, refuses, ...report } = ofPartner(statement, route)
  return {
    ...report,
    source: filesOf(statement, '.sql', 'IPHONE_Comm'),
    filters: [
      { ...partner, picker, params: { multiple: false } },
      { ...period(route), waits: true },
    ],
    // On opening and clearing, nothing is said about the missing partner: only when the user searches.
    refuses: (values, cause) => refuses(values) && (['opening', 'clearing'].includes(cause) ? '' : refuses(values)),
    pageSize: 20,
    reloadOnShow: true,
    countLabel: '合计笔数:',
    totals: [
      { label: '合计数量:', field: 'FNum' },
      { label: '合计金额:', field: 'FMoney' },
      { label: `${statement.settled}:`, field: 'FSFMoney' },
      { label: '结欠金额:', field: 'FXJMoney' },
    ],
    card: {
      title: { '单据日期:': 'FFormDate' },
      lines: [
        { '单号:': 'FCode' },
        { '单据类型:': 'FCaption' },
        { '货品编号:': 'FMaterialCode', '货品名称:': 'FMaterialName' },
        { '货品单价:': 'FPrice', '整单金额:': 'FTotalMoney' },
        ...lastLines,
      ],
    },
  }
}
