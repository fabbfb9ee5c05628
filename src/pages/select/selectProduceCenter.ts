/*
 * Keeps the shared picker behaviour, but searches FPyName alone and sets its own hint.
 */
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list((route) => ({
  ...filterPicker(route, '条件', { file: 'ProduceCenter.sql', search: ['FPyName'], sort: byCodeAndName() }),
  hint: '请输入编号或名称进行搜索',
}))
