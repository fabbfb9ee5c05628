/*
 * Declares a list of materials whose title and label the route may set.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list(({ param }) => ({
  title: param('label') || '材料列表',
  source: { file: 'Material.sql', sort: byCodeAndName('', '货号', '货名') },
  label: param('label') || '货品',
  keepsTicks: true,
}))
