import { list } from '@/picker/list'
import { ticked } from '@/picker/ticked'

export default list((route) => ticked(route, '颜色', { file: 'Color.sql' }))
