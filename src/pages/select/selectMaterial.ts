/*
 * A material picker that leaves its behaviour to `ticked`.
 */
import { list } from '@/picker/list'
import { ticked } from '@/picker/filterPicker'

export default list((route) => ticked(route, '材料', { file: 'Material.sql' }))
