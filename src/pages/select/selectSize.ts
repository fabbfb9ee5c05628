import { list } from '@/picker/list'
import { ticked } from '@/picker/filterPicker'

export default list((route) => ticked(route, '尺码', { file: 'Size.sql' }))
