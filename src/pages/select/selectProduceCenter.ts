import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { ticked } from '@/picker/filterPicker'

export default list((route) => ({
  ...ticked(route, '条件', { file: 'ProduceCenter.sql', search: ['FPyName'], sort: byCodeAndName() }),
  hint: '请输入编号或名称进行搜索',
}))
