/*
 * Spreads the shared picker declaration, gives it no columns to search, and shows each row by its
 * number alone.
 */
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'

/** Numbers of shipments, the newest first. */
export default list((route) => ({
  ...filterPicker(route, '单据编号', {
    file: 'CustomerSale_ListRep.sql',
    type: 'IPHONE_Bill',
    params: { $rep_kind$: '1003' },
    search: [],
    order: 'FFormDate DESC',
  }),
  uncounted: true,
  row: ({ FCode }) => ({ title: `单据号：${FCode}` }),
}))
