/*
 * A picker over OutFactory.sql that keeps the defaults of `filterPicker`.
 */
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'

export default list((route) => filterPicker(route, '加工厂', { file: 'OutFactory.sql' }))
