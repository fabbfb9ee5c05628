/*
 * A supplier picker in mode "marked" instead of the default "many".
 */
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'

export default list((route) => filterPicker(route, '供应商', { file: 'Supplier.sql' }, 'marked'))
