/*
 * Picks one delivery address of the customer that the route names; the whole list is loaded
 * without search columns.
 */
import { list } from '@/picker/list'
import { quoted } from '@/utils/sql'

export default list(({ param }) => ({
  source: {
    file: 'SelCustomerDeGoodsAddr.sql',
    params: { $rep_Organkey$: quoted(param('customer')) },
    search: [],
    whole: true,
  },
  mode: 'one',
  row: ({ FAddr, FTel, FLinkMan }) => ({
    title: `地址: ${FAddr ?? ''}`,
    facts: [{ '电话: ': FTel, '联系人: ': FLinkMan }],
  }),
}))
