/*
 * Offers banks in a searchable picker, built on the partner list.
 */
import { list } from '@/picker/list'
import { partnerList } from '@/picker/partners'

export default list({
  ...partnerList({ file: 'Click_Bank.Sql', type: 'IPHONE_COMM', sort: null }),
  hint: '请输入搜索内容',
})
