import { list } from '@/picker/list'
import { ticked } from '@/picker/filterPicker'

export default list((route) => ticked(route, '加工厂', { file: 'OutFactory.sql' }))
