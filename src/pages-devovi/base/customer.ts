/*
 * Declares the list of customers, which can also open the editor for a new customer during
 * picking.
 */
import { query } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { named } from '@/picker/texts'
import { customers } from './records/lists'

const editor = '/pages-devovi/base/add_customer'

/**
 * The shared customers source is spread into a new object, so the sort belongs to this list alone.
 */
export default list({
  title: '客户',
  module: 11020701,
  source: { ...customers, sort: byCodeAndName('客户') },
  live: true,
  fuzzy: 'many',
  selectAll: true,
  create: { route: editor, whilePicking: true },
  edit: { route: editor, key: 'formKey', text: '查看' },
  remove: {
    question: '是否确认删除该客户',
    run: (row) => query('OrganDelete.Sql', 'IPHONE_Comm', keyAndUser(row), { callerTellsRefusal: true }),
  },
  // Only browsing shows the phone and the office address; the other modes show just name and code.
  row: ({ FName, FCode, FLinkTel, FOfficeAddr }, mode) =>
    mode === 'browse'
      ? { title: `客户: ${named(FName, FCode)}`, facts: [{ '电话: ': FLinkTel }, { '办公地址: ': FOfficeAddr }] }
      : { title: named(FName, FCode) },
})
