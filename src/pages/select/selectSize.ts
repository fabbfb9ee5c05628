/*
 * A size picker that keeps the default mode of `filterPicker`.
 */
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'

export default list((route) => filterPicker(route, '尺码', { file: 'Size.sql' }))
