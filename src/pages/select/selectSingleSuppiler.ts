import { list } from '@/picker/list'
import { ticked } from '@/picker/filterPicker'

export default list((route) => ticked(route, '供应商', { file: 'Supplier.sql' }, 'marked'))
