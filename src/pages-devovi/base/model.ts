/*
 * Declares a goods picker that reads Material2.sql for type 1 or no type, and otherwise
 * Material.sql.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list(({ param }) => ({
  title: param('label') || '货品',
  source: {
    file: Number(param('type') || 1) === 1 ? 'Material2.sql' : 'Material.sql',
    sort: byCodeAndName('', '款号', '款名'),
  },
  live: true,
  fuzzy: 'always',
  selectAll: true,
}))
