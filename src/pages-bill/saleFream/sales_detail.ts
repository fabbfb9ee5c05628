/*
 * Shows the net sales of one article by colour and size, and in a second view the net sales by
 * customer. The route brings the article's name and code. The first view is bound to that code,
 * while the second takes its condition from the customer filter and links each row to that
 * customer's details.
 */
import { customers } from '@/report/filters'
import { open } from '@/screens/stack'
import { eq } from '@/utils/sql'
import { boardDates, quantities, totalsHead, type } from './board'
import { views } from './views'

const customer = customers('FOrganName', {
  params: { multiple: false },
  // The picker allows one customer, so the first name is the whole choice. The term brings its own
  // leading `1=1 and`, and the source of the view that uses it begins with an empty text.
  term: ({ list: [name] }) => `1=1 and ${eq('FOrganName', String(name))}`,
})

export default views(({ param }) => {
  // Both are needed for a title: "Coat" and "A1" give "Coat(A1)", while one alone leaves it empty.
  // The code filters the first view in either case.
  const [name, code] = [param('modelName'), param('modelCode')]
  const title = name && code ? `${name}(${code})` : ''
  return {
    按款号明细: {
      title,
      source: {
        rows: 'Material2ColorSizeNetSaleRep.sql',
        totals: 'Material2ColorSizeNetSaleSum.Sql',
        type,
        begins: ' and 1=1',
        ends: eq('FMaterialCode', code),
      },
      filters: [boardDates()],
      bar: [['日期']],
      totalsHead,
      columns: [
        { field: 'FColorName', label: '颜色' },
        { field: 'FSizeName', label: '尺码' },
        ...quantities,
        { field: 'FStockNum', label: '剩余库存', total: true },
      ],
    },
    // Of all goods, whatever the title says.
    按客户上货: {
      title,
      source: { rows: 'CustomerMaterial2NetSaleRep.sql', totals: 'CustomerMaterial2NetSaleSum.Sql', type, begins: '' },
      filters: [customer, boardDates()],
      bar: [['客户'], ['日期']],
      totalsHead,
      columns: [
        { field: 'FOrganName', label: '客户' },
        ...quantities,
        { field: 'FGoodsTimes', label: '库存数', total: true },
        {
          field: 'details',
          label: '详情',
          links: { 查看: (row) => open('/pages-bill/saleFream/customer_detail', { customer: row.FOrganName }) },
        },
      ],
    },
  }
})
