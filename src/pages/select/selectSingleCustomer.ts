/*
 * A customer picker in mode "marked" instead of the default "many".
 */
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'

export default list((route) => filterPicker(route, '客户', { file: 'Customer.sql' }, 'marked'))
