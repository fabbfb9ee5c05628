/*
 * Declares the list of bank accounts, where each row shows its bank, its number and the name of
 * its type.
 */
import { runChange } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { named } from '@/picker/texts'
import { accountTypes } from './records/kinds'
import { accounts } from './records/lists'

const editor = '/pages-devovi/base/add_bank_acc'
/**
 * Both sides are compared as text, so 1 and '1' both give 微信. A value outside the list gives
 * undefined.
 */
const typeName = (bit: unknown) => accountTypes.find(({ key }) => String(key) === String(bit))?.name

export default list({
  title: '银行账户',
  module: 11070301,
  source: accounts,
  hint: '请输入搜索内容',
  keepsTicks: true,
  create: { route: editor },
  edit: { route: editor, key: 'key' },
  remove: {
    question: '是否确认删除该项？',
    run: (row) => runChange('AccBankDelete.Sql', 'IPHONE_Comm', { ...keyAndUser(row), $rep_Kind$: '31' }),
  },
  row: ({ FName, FCode, FAccBankName, FAccNO, FBit }) => ({
    title: named(FName, FCode),
    facts: [{ '开户行: ': FAccBankName }, { '账号: ': FAccNO }, { '类型: ': typeName(FBit) }],
  }),
})
