import { query } from '@/api/comm'
import { loadAttributes } from '@/api/records'
import { quoted } from '@/utils/sql'
import type { LineHost } from '../goods/types'
import type { Bill } from '../types'
import { customerOf } from './customer'

/** Sale types that a line can have, and the one that a customer usually buys a style under. */
export const saleTypes = (bill: Bill): Pick<LineHost, 'saleTypes' | 'saleType'> => ({
  saleTypes: async () => (await loadAttributes({ signal: bill.signal })).SaleTypeList ?? [],
  async saleType(styleKey) {
    const params = {
      $rep_BillDate$: quoted(bill.data.date),
      $rep_OrganKey$: quoted(customerOf(bill).key),
      $rep_MaterialKey$: quoted(styleKey),
      $rep_key$: quoted(bill.data.formKey),
    }
    const [row] = await query('GetOrganMaterialSalesType.Sql', 'IPHONE_Bill', params, { signal: bill.signal })
    return row?.FCaption ? String(row.FCaption) : undefined
  },
})
