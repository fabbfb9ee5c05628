import { list } from '@/picker/list'
import { ticked } from '@/picker/filterPicker'

export default list((route) => ticked(route, '客户', { file: 'Customer.sql' }, 'marked'))
