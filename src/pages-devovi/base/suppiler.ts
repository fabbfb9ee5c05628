/*
 * Declares the picker for suppliers, with selecting all switched on.
 */
import { list } from '@/picker/list'

export default list({ title: '供应商', source: { file: 'Supplier.sql' }, selectAll: true })
