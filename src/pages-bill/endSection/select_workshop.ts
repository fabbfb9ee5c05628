/*
 * Picks a finishing workshop by code or name, under a fixed index.
 */
import { list } from '@/picker/list'
import { partnerList } from '@/picker/partners'

export default list(
  partnerList({
    file: 'Click_MakeCenter.Sql',
    params: { $rep_index$: 20103 },
    search: ['FCode', 'FName'],
    sort: null,
  }),
)
