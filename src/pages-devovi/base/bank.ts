/*
 * Declares the list of banks. Creating and editing share one editor page, which gets a key only
 * for editing, and deleting runs BankDelete.Sql for the row.
 */
import { runChange } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { banks } from './records/lists'

const editor = '/pages-devovi/base/add_bank'

export default list({
  title: '银行',
  module: 11070101,
  source: banks,
  hint: '请输入搜索内容',
  keepsTicks: true,
  create: { route: editor },
  edit: { route: editor, key: 'key' },
  remove: {
    question: '是否确认删除该项？',
    run: (row) => runChange('BankDelete.Sql', 'IPHONE_Comm', keyAndUser(row)),
  },
})
