/*
 * Shows which goods have been sent to which customers, in two views that take turns on one screen.
 * Both filter by one customer and one article and share the settings made by `table`. They differ
 * in the query, the columns and the parameters through which the filters reach the server.
 */
import { customers, styles, textApart } from '@/report/filters'
import { sumOf } from '@/report/table/popUp'
import type { FilterValue, ReportColumn, TableReport } from '@/report/types'
import { anyOf, eq, quoted } from '@/utils/sql'
import { totalsHead, type } from './board'
import { views } from './views'

/**
 * Both pickers allow a single choice, which is why the views read just the first entry of a value.
 */
const one = { params: { multiple: false }, exact: true } as const
const customer = customers('FOrganName', one)
/**
 * The value taken is the article's name, so its code has to be read from the chosen row with
 * `codeOf`.
 */
const goods = styles('', { ...one, label: '货品', take: 'FName' })
/**
 * Gives an empty text when no row was chosen.
 */
const codeOf = ({ rows }: FilterValue) => String(rows?.[0]?.FCode ?? '')

const state: ReportColumn = { field: 'FMaterialState', label: '发货状态' }

const table = (rows: string) =>
  ({
    title: '客户货品发货情况',
    source: { rows, type, condition: '$rep_Condi$', begins: '' },
    bar: [['客户', '货品']],
    totalsHead,
    // The state is matched as part of a text, so longer wordings that contain 已发 are marked too. A
    // row without a state gets no tone.
    rowTone: ({ FMaterialState }) => (String(FMaterialState).includes('已发') ? 'good' : undefined),
  }) satisfies Partial<TableReport>

export default views(() => ({
  按货品统计: {
    ...table('Material2CustomerSaleStateRep.sql'),
    filters: [
      textApart('$rep_OrganName$', customer),
      { ...goods, term: (value) => anyOf(eq('FMaterialName', value.list[0]!), eq('FMaterialCode', codeOf(value))) },
    ],
    columns: [{ field: 'FMaterialCode', label: '货品' }, { field: 'FMaterialName', label: '货名' }, state],
  },
  按客户统计: {
    ...table('CustomerMaterial2SaleStateRep.sql'),
    // The server has no total of all rows, and the phone only knows those in sight.
    totalsHead: (count) => [...totalsHead(count), '', '已显示'],
    filters: [customer, { ...goods, sends: (value) => ({ $rep_MaterialCode$: quoted(codeOf(value)) }) }],
    columns: [
      { field: 'FOrganName', label: '客户' },
      { field: 'FMaterialCode', label: '货号' },
      { field: 'FNetSaleNum', label: '净发数', total: sumOf('FNetSaleNum') },
      state,
    ],
  },
}))
